// The widgets that hang on an `IslandPiece`.

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/island_rows.h"
#include "config/map_rows.h"
#include "core/app/global_variable.h"
#include "core/resources/atlas_def.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/ui/canvas.h"
#include "features/island/balls/ms_special_item.h"
#include "features/island/guide/ms_guide_arrow_tip.h"
#include "features/island/miracles/miracle_collect_icon_item.h"
#include "features/island/ms_player_icon_item.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/object_grade_star.h"
#include "map/objects/widgets/sprite_icon_item.h"
#include "map/panels/reward_icon_item.h"
#include "map/panels/seat_sprite_item.h"
#include "ui/pools/pool_mgr.h"

namespace {

// Scale and position are relative to the parent, so the parent is set first.
void Hang(Component& widget, SceneObject* parent, Vec3 position, float scale) {
    widget.Object().SetParent(parent, Keep::Local);
    widget.Object().SetLocalScale({scale, scale, scale});
    widget.Object().SetLocalPosition(position);
}

/// Its pool may have taken it back together with all others.
template <class Widget>
bool HangsOn(const Ref<Widget>& widget, const MapObject& owner) {
    // False for an empty reference, and also for a widget that now hangs below some other object.
    // The getters then fetch a new widget, and the methods that give widgets back leave the old
    // one alone.
    return widget && widget->Object().IsBelow(owner.Object());
}

// Takes only the order from the owner; the layer is the fixed background one. An owner at order 12
// gets its icon at order 11.
void LayBehind(const SpriteIconItem& icon, const MapObject& owner) {
    icon.sprite->SetSortingLayer(GlobalVariable::ObjectBGLayer);
    icon.sprite->SetSortingOrder(owner.GetLayer().second - 1);
}

// Unlike LayBehind, this uses the owner's own layer. With an owner at order 12 and a lift of 5,
// the canvas draws at 17. A widget without a Canvas is left as it is.
void LiftCanvas(const Component& widget, const MapObject& owner, int by) {
    auto* canvas = widget.Object().Get<Canvas>();
    if (!canvas) return;
    const auto [layer, order] = owner.GetLayer();
    canvas->SetSortingLayer(layer);
    canvas->SetSortingOrder(order + by);
}

}  // namespace

// Like the other getters here, returns the present widget if it still hangs on this object, and
// otherwise takes one from the pool and sets it up from scratch. The caller gets a reference to a
// pooled widget and should not keep it beyond the widget's removal.
SpriteIconItem& IslandPiece::RuinTerrainItem() {
    MapObject& self = Self(this);
    if (HangsOn(ruinTerrainItem, self)) return *ruinTerrainItem;
    ruinTerrainItem = PoolMgr_SpriteIconItem::GetSpriteIconItem();
    const bool isWide = self.Area().x > 1;
    // An object that cannot be dragged gets grass whatever its width, while the height below
    // depends on the width alone. An undraggable object two cells wide thus has terrain_grass at
    // height 1.6.
    const char* ground = !self.BasicData()->canDrag ? "terrain_grass"
                         : isWide                   ? "terrain_clutter2x2"
                                                    : "terrain_clutter";
    ruinTerrainItem->sprite->SetPicture(UISpriteAtlasMgr::LoadSprite(ground, AtlasDef::Vegetation));
    Hang(*ruinTerrainItem, &self.Object(), {0, isWide ? 1.6f : 0.77f}, 1);
    LayBehind(*ruinTerrainItem, self);
    return *ruinTerrainItem;
}

SpriteIconItem& IslandPiece::SeatIconItem() {
    MapObject& self = Self(this);
    if (HangsOn(seatIconItem, self)) return *seatIconItem;
    seatIconItem = PoolMgr_SpriteIconItem::GetSpriteIconItem();
    seatIconItem->sprite->SetPicture(UISpriteAtlasMgr::LoadSprite("97701_1", AtlasDef::MaObject3));
    Hang(*seatIconItem, &self.Object(), {0.06f, 1.58f, 1}, 1);
    LayBehind(*seatIconItem, self);
    return *seatIconItem;
}

// Sets no drawing order; RefreshSeat does that after fetching the item. The parent is entityNode,
// with no fallback to the object itself.
SeatSpriteItem& IslandPiece::SeatItem() {
    MapObject& self = Self(this);
    if (HangsOn(seatSpriteItem, self)) return *seatSpriteItem;
    seatSpriteItem = PoolMgr_SeatSpriteItem::GetSeatSpriteItem();
    Hang(*seatSpriteItem, self.entityNode.Get(), {0.02f, -1.6f}, 1);
    return *seatSpriteItem;
}

ObjectGradeStar& IslandPiece::GradeStar() {
    MapObject& self = Self(this);
    if (HangsOn(gradeStar, self)) return *gradeStar;
    gradeStar = PoolMgr_ObjectGradeStar::GetObjectGradeStar();
    Hang(*gradeStar, self.tipMountPosition.Get(), {0, IsRuinedFactory() ? 0 : -2.22f}, 0.02f);
    // Must follow Hang, because RefreshUpgradeStar does nothing until the star hangs on this
    // object. It reads the field and not this getter, so the two do not call each other endlessly.
    RefreshUpgradeStar();
    return *gradeStar;
}

MSSpecialItem& IslandPiece::MSSpecialItem() {
    MapObject& self = Self(this);
    if (HangsOn(mSSpecialItem, self)) return *mSSpecialItem;
    mSSpecialItem = PoolMgr_MSSpecialItem::GetMSSpecialItem();
    // The countdown's own node is the parent if it is set, or else the object itself.
    Hang(*mSSpecialItem, msSpecailTimeCompentGuaZai ? msSpecailTimeCompentGuaZai.Get() : &self.Object(), {0, -1.09f},
         0.01f);
    return *mSSpecialItem;
}

MSGuideArrowTip& IslandPiece::MSWorkerGuideArrow() {
    if (!HangsOn(mSWorkerGuideArrow, Self(this))) {
        mSWorkerGuideArrow = PoolMgr_MSGuideArrowTip::GetMSGuideArrowTip();
        Hang(*mSWorkerGuideArrow, &Self(this).Object(), {}, 1);
    }
    return *mSWorkerGuideArrow;
}

MiracleCollectIconItem& IslandPiece::MiracleCollectItem() {
    MapObject& self = Self(this);
    if (HangsOn(miracleCollectItem, self)) return *miracleCollectItem;
    miracleCollectItem = PoolMgr_MiracleCollectIconItem::GetMiracleCollectIconItem();
    // Falls back to the object itself when there is no entityNode.
    Hang(*miracleCollectItem, self.entityNode ? self.entityNode.Get() : &self.Object(), {0, 1.63f}, 0.01f);
    return *miracleCollectItem;
}

// --- giving them back

void IslandPiece::SetRuinTerrainItem(std::nullptr_t) {
    // The reference can outlast the widget's stay on this object. Recycling without the test could
    // take the widget away from another object that has received it since. The reference is
    // cleared in both cases, and the same holds for the three methods below.
    if (HangsOn(ruinTerrainItem, Self(this))) PoolMgr_SpriteIconItem::RecycleOneSpriteIconItem(ruinTerrainItem);
    ruinTerrainItem = nullptr;
}
void IslandPiece::SetMSSpecialItem(std::nullptr_t) {
    if (HangsOn(mSSpecialItem, Self(this))) PoolMgr_MSSpecialItem::RecycleOneMSSpecialItem(mSSpecialItem);
    mSSpecialItem = nullptr;
}
void IslandPiece::HideStoreIcon() {
    if (HangsOn(storeRewardIconItem, Self(this))) PoolMgr_RewardIconItem::RecycleOneRewardIconItem(storeRewardIconItem);
    storeRewardIconItem = nullptr;
}
void IslandPiece::HideMSBuildSpriteIcon() {
    if (HangsOn(mSBuildIcon, Self(this))) PoolMgr_SpriteIconItem::RecycleOneSpriteIconItem(mSBuildIcon);
    mSBuildIcon = nullptr;
}

// --- their drawing order

void IslandPiece::RefreshSeat() {
    // The seat draws one step above its object. The layer is read anew at each call, so call this
    // again when the object's layer or seatAddCount changes.
    const auto [layer, order] = Self(this).GetLayer();
    SeatItem().SetLayer(layer, order + 1);
    SeatItem().SeatInit(seatData, seatAddCount);
    SetMiracleAndSeatZPostion();
}

// An object may have a sprite, a skeleton, both or neither, so each is tested by itself.
void IslandPiece::SetMiracleAndSeatZPostion() {
    const MapObject& self = Self(this);
    if (self.entitySprite) self.entitySprite->Object().SetLocalZ(1);
    if (self.objectSkeletonAnimation) self.objectSkeletonAnimation->Object().SetLocalZ(1);
}

void IslandPiece::InitMiracleSeat() {
    // The getter orders the icon only when it creates it. Doing it again here brings an icon that
    // already existed in line with the owner's present order.
    LayBehind(SeatIconItem(), Self(this));
}
void IslandPiece::InitRuinTerrainItem() {
    LayBehind(RuinTerrainItem(), Self(this));
}

void IslandPiece::RefreshUpgradeStar() {
    // Leaves an object without stars alone; going through GradeStar here would create them.
    if (!HangsOn(gradeStar, Self(this))) return;
    const auto [layer, order] = Self(this).GetLayer();
    gradeStar->SetCamereValue(nullptr, layer, order + 1);
}

void IslandPiece::InitStoreLayer() {
    // Five steps above the object, while the islander's icon below gets one. If both hang on the
    // same object, the store icon draws on top.
    if (storeRewardIconItem) LiftCanvas(*storeRewardIconItem, Self(this), 5);
}
void IslandPiece::RefreshMSPlayerIcon() {
    if (msPlayerItem) LiftCanvas(*msPlayerItem, Self(this), 1);
}
