/*
 * Shows effects at board objects and cells, and takes the lasting ones off again. Short effects go
 * straight to `VFXMgr`, and nothing here remembers them. Lasting ones are registered with `Attach`
 * under the owner's scene object or under a cell, and the matching Remove call gets at them there
 * through `Detach`. Two kinds differ: a trail is stored in its map object, and fights are cleared
 * by name. The AttachTo methods ask `HasEffect` without a name, so an effect of one kind also
 * keeps out the next kind.
 */
#include "ui/effects/board_effects.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "core/time/timer.h"
#include "engine/base/random.h"
#include "engine/motion/particles.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/saves/map_data_cache.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/sorting_layer_def.h"

using Names = EffectNames;

namespace {

// Does nothing for a cell without vegetation, because the effect takes its position from that
// object and not from the cell.
void ShowOnGround(std::string_view effectName, const MapGrid& grid) {
    if (const MapObject* ground = grid.Vegetation()) VFXMgr::ShowAt(effectName, ground->Object().Position());
}

/// Returns the drawing order of the double-tap effect: just behind the object. An object of 3 by 3 cells ends up behind
/// the effect, because it is sorted by its middle cell, not by `StaticPos`.
int DoubleClickOrder(const MapObject& mapObject) {
    const Point cell = mapObject.StaticPos();
    // Cell (2, 3) gives -10 * 5 - 1 = -51. With `detachGrid` set, the cell does not count and the
    // order is -1.
    return mapObject.BasicData()->detachGrid ? -1 : -10 * (cell.x + cell.y) - 1;
}

void ShowDoubleClick(std::string_view effectName, const MapObject& mapObject, float depth) {
    SceneObject* effect =
        VFXMgr::GetVFXInstance(effectName, true, SortingLayerDef::Object, DoubleClickOrder(mapObject));
    VFXMgr::Place(effect, MapMgr::GetSpatialPostion(mapObject) + Vec3(0, 0, depth));
}

// Local offset for effects that hang on a board object. It counts from the object, so the effect
// stays with it when it moves.
constexpr Vec3 kMiddleOfCell{0, 0.75f, 0};

}  // namespace

// Leaves an object alone if it already has an effect, even one of another name. To start an effect
// afresh, the caller has to detach the old one first, as `PlayBuildingSmoke` does.
void BoardEffects::AttachToEntity(MapObject& owner, std::string_view effectName) {
    if (HasEffect(&owner.Object()) || !owner.entityNode) return;
    Attach(&owner.Object(), VFXMgr::KeepOn(effectName, *owner.entityNode));
}

void BoardEffects::AttachToGround(MapObject& owner, std::string_view effectName) {
    // The test for an empty list must come before the call of `front()` below, which needs at
    // least one cell.
    if (HasEffect(&owner.Object()) || owner.StaticMapGridList().empty()) return;
    // An object that covers several cells gets its effect at the first cell of its list only, at
    // the position of the vegetation there.
    const MapObject* ground = owner.StaticMapGridList().front()->Vegetation();
    if (ground) Attach(&owner.Object(), VFXMgr::KeepAt(effectName, ground->Object().Position()));
}

// Adds the effect's own offset to the cell's position. The overload for a `Vec3` adds nothing, so
// its callers must pass the final position.
void BoardEffects::PlaySynthesisVFX(Point point) {
    VFXMgr::ShowAt(Names::VFX_Synthesis, MapMgr::GetWorldPosByPoint(point) + FindEffect(Names::VFX_Synthesis).offset);
}
void BoardEffects::PlaySynthesisVFX(Vec3 worldPos) {
    VFXMgr::ShowAt(Names::VFX_Synthesis, worldPos);
}
void BoardEffects::PlayDoubleClickVFX(const MapObject& mapObject) {
    const auto& area = mapObject.BasicData()->area;
    // An area of {1, 1} is small, while {1, 2} and {2, 1} are not. A list with fewer than two
    // numbers also counts as small, and testing the size first keeps the index accesses within the
    // list.
    const bool isSmall = area.size() < 2 || (area[0] <= 1 && area[1] < 2);
    if (isSmall) {
        PlayDoubleClick1_1VFX(mapObject);
    } else {
        PlayDoubleClick2_2VFX(mapObject);
    }
}
void BoardEffects::PlayDoubleClick1_1VFX(const MapObject& mapObject) {
    ShowDoubleClick(Names::VFX_DoubleClick1_1, mapObject, -0.05f);
}
void BoardEffects::PlayDoubleClick2_2VFX(const MapObject& mapObject) {
    ShowDoubleClick(Names::VFX_DoubleClick2_2, mapObject, 0);
}
void BoardEffects::PlayReleaseEffectVFX(MapObject& mapObject) {
    SceneObject* effect = VFXMgr::ShowOn(Names::ReleaseEffect_1x1, mapObject.Object());
    if (effect) effect->SetLocalPosition(kMiddleOfCell);
}
void BoardEffects::PlayPurifierActivatedVFX(const MapObject& purifier) {
    VFXMgr::ShowAt(Names::VFX_PurifierActivated,
                   purifier.Object().Position() + FindEffect(Names::VFX_PurifierActivated).offset);
}
void BoardEffects::PlayPurificationPowerWorkingVFX(const MapGrid& mapGrid) {
    ShowOnGround(Names::VFX_PurificationPowerWorking, mapGrid);
}
void BoardEffects::PlayDeadLandCuredVFX(const MapGrid& mapGrid) {
    ShowOnGround(Names::VFX_DeadLandCured, mapGrid);
}

// --- columns of light

void BoardEffects::PlayLightColumnVFX(const MapGrid& mapGrid) {
    ShowOnGround(Names::VFX_LightColumn, mapGrid);
}
void BoardEffects::PlayLightColumnVFX(Vec3 position) {
    VFXMgr::ShowAt(Names::VFX_LightColumn, position);
}
void BoardEffects::PlayLightColumnVFX(Vec3 position, SceneObject& parent) {
    SceneObject* column = VFXMgr::ShowOn(Names::VFX_LightColumn, parent);
    VFXMgr::Place(column, position);
}

// Can be called again for the same chest: the effect that is already attached is moved to the
// chest's current cell, and a new one is made only if there is none.
void BoardEffects::PlayLightColumnVFX(MapObject& dailyChest) {
    constexpr auto kName = Names::VFX_Daily_Chest_LightColumn;
    const Vec3 place = MapMgr::GetWorldPosByPoint(dailyChest.StaticPos()) + FindEffect(kName).offset;
    Ref<SceneObject> column;
    if (HasEffect(&dailyChest.Object())) {
        column = EffectOf(&dailyChest.Object());
        VFXMgr::Place(column.Get(), place);
    } else {
        column = VFXMgr::KeepAt(kName, place);
        Attach(&dailyChest.Object(), column.Get());
    }
    // The column is placed in the world and not under the chest, so it has to copy the chest's
    // visibility here. Call this method again after showing or hiding the chest.
    if (column) column->SetActive(dailyChest.Object().IsActive());
}

// Lets the column die out instead of cutting it off: the emitters stop looping at once, and the
// column is detached when the particles have had time to end.
void BoardEffects::RemoveLightColumnVFX(MapObject& dailyChest) {
    SceneObject* column = EffectOf(&dailyChest.Object());
    if (!column) return;
    float longest = 0;
    for (ParticleEmitter* emitter : column->GetAllBelow<ParticleEmitter>(true)) {
        emitter->looping = false;
        // Emitters with a `lifetime.y` of 1.5 and 2 give a delay of 2. Without emitters the delay
        // stays 0.
        longest = std::max(longest, emitter->lifetime.y);
    }
    Timer::AddDelayFunc(longest, [owner = Ref(&dailyChest.Object()), column = UseRef(column)] {
        // During the delay the chest may have lost this column or got another effect. Detach only
        // if the column is still the one attached, or the newer effect would vanish.
        if (column && EffectOf(owner) == column.Get()) Detach(owner, Names::VFX_Daily_Chest_LightColumn);
    });
}

// --- trails

void BoardEffects::PlayTrailEffectVFX(MapObject& mapObject) {
    SceneObject* trail = VFXMgr::KeepOn(Names::ReleaseItem_Trail, mapObject.Object());
    if (trail) trail->SetLocalPosition(kMiddleOfCell);
    // The map object keeps the trail, because `RemoveTrailEffectVFX` needs this very instance to
    // recycle it. The trail does not go through `Attach`, so it can run beside an attached effect.
    mapObject.SetTrailEffectVFX(trail);
}
void BoardEffects::RemoveTrailEffectVFX(MapObject& mapObject) {
    VFXMgr::RecycleVFXInstance(mapObject.TrailEffectVFX().Get(), Names::ReleaseItem_Trail);
    // Forget the trail once it is recycled, so that the object does not hold on to an instance
    // that may be in use elsewhere.
    mapObject.SetTrailEffectVFX(nullptr);
}

// --- effects that show the state of a board object

void BoardEffects::PlayPlunderFightingVFX(const MapGrid& mapGrid) {
    const MapObject* ground = mapGrid.Vegetation();
    if (ground) VFXMgr::Place(VFXMgr::GetVFXInstanceKeepOrder(Names::VFX_Fighting, false), ground->Object().Position());
}
// Ends the fighting effects on all cells together, since `PlayPlunderFightingVFX` registers no
// owner by which a single one could be found.
void BoardEffects::RemovePlunderFightingVFX() {
    VFXMgr::RemoveAllVFXInstanceByName(Names::VFX_Fighting);
}
void BoardEffects::PlayMonsterSleepingVFX(MapObject& monsterHome, SceneObject& sleepSlider) {
    Detach(&monsterHome.Object(), Names::VFX_MonsterSleeping);
    // The effect hangs on the slider but is registered under the monster's home, so removing it
    // takes only the home.
    Attach(&monsterHome.Object(), VFXMgr::KeepOn(Names::VFX_MonsterSleeping, sleepSlider));
}
void BoardEffects::RemoveMonsterSleepingVFX(MapObject& monsterHome) {
    Detach(&monsterHome.Object(), Names::VFX_MonsterSleeping);
}
void BoardEffects::PlayCollectingVFX(MapObject& target) {
    AttachToGround(target, Names::VFX_Collecting);
}
void BoardEffects::RemoveCollectingVFX(MapObject& target) {
    Detach(&target.Object(), Names::VFX_Collecting);
}
void BoardEffects::PlayPollutionVFX(MapObject& target) {
    AttachToGround(target, Names::VFX_Pollution);
}
void BoardEffects::RemovePollutionVFX(MapObject& target) {
    Detach(&target.Object(), Names::VFX_Pollution);
}
void BoardEffects::PlayBuildingSmoke(MapObject& building) {
    // Without this step, `AttachToEntity` would find the old smoke and return without starting the
    // new one.
    Detach(&building.Object(), Names::VFX_BuildingSmoke);
    AttachToEntity(building, Names::VFX_BuildingSmoke);
}
void BoardEffects::RemoveBuildingSmoke(MapObject& building) {
    Detach(&building.Object(), Names::VFX_BuildingSmoke);
}
// Unlike the building smoke, this effect is not restarted: a second call leaves the running one as
// it is.
void BoardEffects::PlayMapChestUnlockedVFX(MapObject& chest) {
    AttachToEntity(chest, Names::VFX_ChestUnlocked);
}
void BoardEffects::RemoveMapChestUnlockedVFX(MapObject& chest) {
    Detach(&chest.Object(), Names::VFX_ChestUnlocked);
}
void BoardEffects::PlayRefilledVFX(MapObject& mapObject) {
    Detach(&mapObject.Object(), Names::VFX_Refilled);
    AttachToEntity(mapObject, Names::VFX_Refilled);
}
void BoardEffects::RemoveRefilledVFX(MapObject& mapObject) {
    Detach(&mapObject.Object(), Names::VFX_Refilled);
}
void BoardEffects::PlayWeeklyCard2(MapObject& activityItem) {
    AttachToEntity(activityItem, Names::VFX_Weeklycard2);
}
void BoardEffects::RemoveWeeklyCard2(MapObject& activityItem) {
    Detach(&activityItem.Object(), Names::VFX_Weeklycard2);
}

// --- cells that the player has not opened yet

float BoardEffects::PlaySealLockForestVFX(const MapGrid& grid, int time) {
    const MapObject* ground = grid.Vegetation();
    if (!ground) return 0;
    // Removes the cell's earlier forest first, so that a repeated call replaces it. A cell without
    // ground has returned by now and keeps what it had.
    RemoveSealLockForestVFX(grid.point);
    const bool isHighEnd = grid.sealLockId >= kFirstHighEndSeal;
    // Draw the effect directly over the cell's cloud, or it would cover houses in front of the cell.
    const SceneObject* cover = grid.sealLock ? grid.sealLock->Object().Child(std::size_t{0}) : nullptr;
    const auto* picture = cover ? cover->Get<Drawable>() : nullptr;
    // With a cloud at order -30, an ordinary forest also gets -30 and a high-end one -29. Without
    // a cloud the base is 0.
    const int order = (picture ? picture->SortingOrder() : 0) + (isHighEnd ? 1 : 0);
    SceneObject* forest =
        VFXMgr::GetVFXInstance(isHighEnd ? Names::VFX_SealLockForestAdvance : Names::VFX_SealLockForest, false,
                               SortingLayerDef::Object, order, isHighEnd ? -1 : time);
    if (!forest) return 0;
    VFXMgr::Place(forest, ground->Object().Position());
    Attach(OnCell::Forest, grid.point, forest);
    auto* figure = isHighEnd ? forest->GetBelow<Skeleton>(true) : nullptr;
    if (!figure) return 0;
    // The random start keeps neighbouring cells from moving in step. The caller receives the same
    // number and can match other motion to it.
    const float begun = RandomFloat(0, 4);
    figure->SetTrackTime(0, begun);
    return begun;
}
void BoardEffects::RemoveSealLockForestVFX(Point point) {
    Detach(OnCell::Forest, point);
}
// Smoke and forest are registered under separate kinds, so a cell can have both, and removing one
// leaves the other.
void BoardEffects::PlaySealLockSmokeVFX(Point point, Vec3 position) {
    RemoveSealLockSmokeVFX(point);
    Attach(OnCell::Smoke, point, VFXMgr::KeepAt(Names::VFX_SealLockSmoke, position));
}
void BoardEffects::RemoveSealLockSmokeVFX(Point point) {
    Detach(OnCell::Smoke, point);
}
