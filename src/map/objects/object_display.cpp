/*
 * Shows a board object according to the state of its cell and manages its materials and drawing
 * order. FindNodes stores the entity node, its skeleton and the shadow for later use. The three
 * DisplayAs functions then choose visibility, touch and colour for locked, dead and cured land. On
 * the island they switch turf pictures or fade the object; elsewhere they go through
 * SetColorValues. The outline functions work as a pair, because the original material is held
 * between the two calls. PutAway and ResetColours clear temporary effects before the object is
 * used again.
 */
#include "map/objects/object_display.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "core/resources/atlas_def.h"
#include "core/resources/res_mgr.h"
#include "engine/draw/layers.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/touch_box.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/land/sealed_area.h"
#include "map/objects/map_object.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"

namespace {

constexpr Color kSealOverDeadLand = HexColor(0xABE7FF);

/// Visits every `Part` on the node and below, hidden ones too. Skips nodes with a rectangle: the tips and bars that are
/// attached to an object.
template <class Part, class Visit>
void ForEach(const SceneObject& node, const Visit& visit) {
    // Returning here also leaves out the children, so nothing below a tip or bar is visited.
    if (node.GetRectangle()) return;
    if (Part* part = node.Get<Part>()) visit(*part);
    for (const SceneObject* child : node.Children()) ForEach<Part>(*child, visit);
}

/// Returns the sprites of `node` and all nodes below it, or their skeletons if there are no sprites.
std::vector<Drawable*> SortedParts(const SceneObject& node) {
    std::vector<Drawable*> parts;
    const auto add = [&](Drawable& part) { parts.push_back(&part); };
    ForEach<Sprite>(node, add);
    // A single sprite is enough to leave the skeletons out. Reading and restoring the sorting both
    // use this function, so they deal with the same sort of parts.
    if (parts.empty()) ForEach<Skeleton>(node, add);
    return parts;
}

/// Shows an object on open land. If clouds still cover the object, `sealed_area::Uncover` will show it.
void Appear(MapObject& object) {
    const bool isCovered = sealed_area::IsStillCovered(object);
    object.Object().SetActive(!isCovered);
    if (isCovered) object.SetAwaitsAnswer(true);  // keeps the object out of merges and moves until it can be seen
}

}  // namespace

// --- setting up and putting away

void ObjectDisplay::FindNodes() {
    MapObject& self = Self(this);
    entityNode = self.Object().Child(TextOf(self.Id()));
    if (SceneObject* entity = entityNode.Get()) {
        entityVFXNode = entity->Child("EntityVFX");
        // Keeping the world position stops the mount from jumping when its parent changes.
        if (self.articleMountPosition) self.articleMountPosition->SetParent(entity, Keep::World);
        // Read this before an idle movement shifts the node, or the shifted place would count as
        // its usual one.
        entityNodeInitPos = entity->LocalPosition();
        Skeleton* figure = entity->Get<Skeleton>();
        objectSkeletonAnimation = figure;
        // The checks go step by step, because the figure, its plan or the idle animation may be
        // missing. Without them, nothing is played.
        if (figure && figure->Plan() && figure->Plan()->FindAnimation(MapObject::ANI_NAME_IDLE))
            figure->Play(0, MapObject::ANI_NAME_IDLE, true);
    }
    shadowNode = self.Object().Child("Shadow");
    if (shadowNode) shadowNodeInitScale = shadowNode->LocalScale();
}

void ObjectDisplay::PutAway() {
    SetTouchable(true);
    floatingAnim.Kill();
    HideTip();
    HideChapterTip();
    shouldShowGodTip = false;
    VFXMgr::RemoveTrailVFX(entityNode.Get());
    VFXMgr::RemoveMapChestUnlockedVFX(Self(this));
    if (trailEffectVFX) VFXMgr::RemoveTrailEffectVFX(Self(this));
    // The exchange empties the member before the loop starts, so the markers cannot be recycled
    // twice and the next use begins with an empty list.
    for (const auto& sight : std::exchange(doublePFXList, {})) {
        if (!sight) continue;
        sight->SetActive(false);
        MapMgr::DoubleClickSightTipPool().RecycleInstance(sight);
    }
}

// --- colours, depending on the state of the cell

void ObjectDisplay::ResetColours() {
    if (godTip) godTip->SetActive(false);
    // Restore the material before setting colours, because `SetColorValues` inspects the current
    // one. In the opposite order, an island material held in `defaultMaterial` would escape
    // replacement.
    if (outlined) RevertMaterialToDefault();
    SetColorValues(0, 1, 1);
    for (const auto& [part, place] : wallDict) {
        part->SetActive(true);
        part->SetLocalPosition(place);
    }
}

void ObjectDisplay::SetColorValues(float hue, float saturation, float value) {
    ForEach<Drawable>(Self(this).Object(), [&](Drawable& part) {
        // Replace the island's material: it adds to the saturation instead of multiplying it, and ignores `_Value`.
        if (part.GetMaterial() && part.GetMaterial()->GetShade() == Shade::Shift)
            part.SetMaterial(ResMgr::Load<Material>("SpriteHSVMaterial"));
        // These values replace the former ones instead of being multiplied with them, so repeated
        // calls do not darken the part further.
        part.SetValue("_Hue", hue);
        part.SetValue("_Saturation", saturation);
        part.SetValue("_Value", value);
    });
}

void ObjectDisplay::SetTouchable(bool touchable) {
    if (auto* box = Self(this).Object().Get<TouchBox>()) box->SetEnabled(touchable);
}

/// Shows the picture `bareLand` instead of the grass, or the grass if the name is empty.
void ObjectDisplay::ShowIslandTurf(std::string_view bareLand) {
    SetColorValues(0, 1, 1);
    const MapObject& self = Self(this);
    // Land without vegetation has its original colours back at this point and needs no change of
    // picture.
    if (!self.IsVegetation()) return;
    // Grass and bare land take turns: an empty name shows the first and hides the second, and any
    // other name does the reverse.
    if (SceneObject* grass = self.Object().Child("grass_M")) grass->SetActive(bareLand.empty());
    SceneObject* land = self.Object().Child("grass_Land");
    if (!land) return;
    land->SetActive(!bareLand.empty());
    if (!bareLand.empty())
        land->Get<Sprite>()->SetPicture(UISpriteAtlasMgr::LoadSprite(bareLand, AtlasDef::Vegetation));
}

void ObjectDisplay::DisplayAsLock(const DeadLandData*) {
    MapObject& self = Self(this);
    // The first cell stands for the whole object. An object on no cells gets null and takes the
    // original colours below.
    const MapGrid* cell = self.StaticMapGridList().empty() ? nullptr : self.StaticMapGridList().front().get();
    if (IsIn(GameState::MountainsSeas)) {
        ShowIslandTurf("20010");
    } else if (cell && !cell->IsCured() && cell->deadLandData) {
        SetColorValues(0, 0.5f, 0.5f);
        // Seals on dead land get this tint in addition to the halved saturation and brightness.
        if (self.IsSealLock() && IsIn(GameState::MainSceneMode))
            ForEach<Sprite>(self.Object(), [](Sprite& part) { part.SetColor(kSealOverDeadLand); });
    } else {
        SetColorValues(0, 1, 1);
    }
    if (!self.IsEntity() || !self.BasicData()) return;  // keep bridges visible: they have no row, and are always locked
    // `DisplayAsUnlockButDead` and `DisplayAsUnLockAndCured` show the object again through
    // `Appear`.
    self.Object().SetActive(false);
    SetTouchable(false);
}

void ObjectDisplay::DisplayAsUnlockButDead(const DeadLandData* deadLandData, bool keepVegetationColor) {
    MapObject& self = Self(this);
    // An object that is being dragged keeps its present look, visibility and touch.
    if (self.IsEntity() && self.IsDraged()) return;
    // Without dead-land data, saturation and brightness both fall to half.
    const float saturation = deadLandData ? deadLandData->saturation : 0.5f;
    const float brightness = deadLandData ? deadLandData->brightness : 0.5f;
    const auto& turf = self.VegetationData();
    if (IsIn(GameState::MountainsSeas)) {
        if (self.IsEntity()) {
            SetMapObjectAlpa(MapKind::kDead);
        } else {
            ShowIslandTurf("20200");
        }
    } else if (self.IsVegetation() && keepVegetationColor && turf) {
        // The turf keeps its own hue, and the dead land weakens the rest. A turf saturation of 0.8
        // on land with 0.5 gives 0.4.
        SetColorValues(static_cast<float>(turf->hueValue), turf->saturation * saturation,
                       turf->brightness * brightness);
    } else if (self.IsEntity()) {
        // Objects get fixed values here, whatever the dead-land data says; the data affects land
        // pieces only.
        SetColorValues(0, 0.2f, 0.7f);
    } else if (!self.IsSealLock()) {
        // Seal locks are left out because `RefreshSealLockMat` colours them.
        SetColorValues(0, saturation, brightness);
    }
    if (!self.IsEntity()) return;
    Appear(self);
    // On dead land an object can be seen but not touched. `DisplayAsUnLockAndCured` switches touch
    // on again.
    SetTouchable(false);
}

void ObjectDisplay::DisplayAsUnLockAndCured() {
    MapObject& self = Self(this);
    if (self.IsEntity()) {
        Appear(self);
        SetTouchable(true);
        // An object that is not purified yet becomes touchable, but keeps its colours and gets no
        // idle movement.
        if (!self.IsPurified()) return;
        AwaitIdleAnimation();
    }
    if (IsIn(GameState::MountainsSeas)) {
        if (self.IsEntity()) {
            SetMapObjectAlpa(1);
        } else {
            // The empty name brings the grass back.
            ShowIslandTurf({});
        }
    } else if (self.IsVegetation()) {
        RefreshVegetationMat();
    } else if (!self.IsSealLock()) {
        SetColorValues(0, 1, 1);
    }
}

void ObjectDisplay::SetMapObjectAlpa(float alpa) {
    MapKind::Current().Fade(Self(this), alpa);
}

// --- colours of vegetation and seal locks

void ObjectDisplay::RefreshVegetationMat(int hue, float saturation, float brightness) {
    if (Self(this).IsVegetation()) SetColorValues(static_cast<float>(hue), saturation, brightness);
}

void ObjectDisplay::RefreshVegetationMat() {
    // Without turf data the colours stay as they are.
    if (const auto& turf = Self(this).VegetationData())
        RefreshVegetationMat(turf->hueValue, turf->saturation, turf->brightness);
}

void ObjectDisplay::RefreshSealLockMat(const DeadLandData* data, float value) {
    // `value` scales both numbers, so a saturation of 0.6 with a value of 0.5 gives 0.3. Without
    // data the original colours return and `value` has no effect.
    if (Self(this).IsSealLock() && IsIn(GameState::MainSceneMode))
        SetColorValues(0, data ? data->saturation * value : 1, data ? data->brightness * value : 1);
}

// --- outline

void ObjectDisplay::ChangeMaterialToFillOutline() {
    Drawable* body = Body();
    // A second call must stop here; otherwise the outline material would be stored as the default
    // and the real one lost.
    if (!body || outlined) return;
    outlined = body;
    defaultMaterial = body->GetMaterial();
    // A body drawn by a sprite gets the fill outline, one drawn by a skeleton the grey outline.
    body->SetMaterial(ResMgr::Load<Material>(entitySprite ? "fillOutlineMaterial" : "greyOutlineMaterial"));
}

void ObjectDisplay::RevertMaterialToDefault() {
    // Touch is switched on even if there was no outline.
    SetTouchable(true);
    // The exchange gives the material back and clears the stored pointer, so this object does not
    // keep the material alive.
    if (outlined) outlined->SetMaterial(std::exchange(defaultMaterial, nullptr));
    outlined = nullptr;
}

// --- drawing order

Skeleton* ObjectDisplay::MeshRender() const {
    return skeletonAnimation ? skeletonAnimation.Get() : Self(this).Object().GetBelow<Skeleton>(true);
}

Drawable* ObjectDisplay::Body() const {
    // The sprite comes first, then the creature's skeleton, then the one on the entity node. The
    // outline and `GetLayer` both depend on this choice, which is null if the object has none of
    // the three.
    if (entitySprite) return entitySprite.Get();
    return skeletonAnimation ? skeletonAnimation.Get() : objectSkeletonAnimation.Get();
}

ObjectDisplay::Layer ObjectDisplay::GetLayer() const {
    const Drawable* body = Body();
    // An object without a body reports the layer "Object" with order 0, so callers still get a
    // usable pair.
    if (!body) return {"Object", 0};
    return {std::string(SortingLayers().Name(body->SortingLayer())), body->SortingOrder()};
}

void ObjectDisplay::SetMapObjectSortingLayer(std::string_view layerName, int sortingOrder) {
    const int layer = SortingLayers().Known(layerName);
    // Unlike `Body`, which picks one part, this sets each of the three that exists, so they move
    // to the new layer together.
    for (Drawable* part :
         std::initializer_list<Drawable*>{entitySprite.Get(), skeletonAnimation.Get(), objectSkeletonAnimation.Get()}) {
        if (part) part->SetSorting(layer, sortingOrder);
    }
}

ObjectDisplay::Layers ObjectDisplay::GetSortingLayers() const {
    Layers layers;
    // The three lists grow in step: entry i of each describes the same part.
    for (const Drawable* part : SortedParts(Self(this).Object())) {
        layers.layerNames.emplace_back(SortingLayers().Name(part->SortingLayer()));
        layers.sortingOrders.push_back(part->SortingOrder());
        layers.nameList.push_back(part->Object().Name());
    }
    return layers;
}

void ObjectDisplay::SetMapObjectSortingLayers(const std::vector<std::string>& layerNames,
                                              const std::vector<int>& sortingOrders,
                                              const std::vector<std::string>& nameList) {
    for (Drawable* part : SortedParts(Self(this).Object())) {
        // Parts are matched by name, not by position, so a part added since the lists were made
        // does not shift the others. A part without a match keeps its sorting, and if a name
        // occurs twice, the last entry wins. The lists must be equally long, because `at` throws
        // when an index is out of range.
        for (std::size_t i = 0; i < nameList.size(); ++i) {
            if (nameList[i] == part->Object().Name())
                part->SetSorting(SortingLayers().Known(layerNames.at(i)), sortingOrders.at(i));
        }
    }
}

void ObjectDisplay::UpdateMapObjectItemLayer() {
    MapKind::Current().SortWidgets(Self(this));
}
