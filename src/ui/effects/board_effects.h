#pragma once

#include "core/basics/point.h"
#include "engine/base/math.h"
#include "ui/effects/attached_effects.h"

class MapGrid;
class MapObject;
class SceneObject;

/// Effects on objects and cells of the board. Apart from trails, an object has at most one lasting effect at a time.
/// `map/motions/board_effects.cpp` defines them, so call them only there and in later folders.
class BoardEffects : public AttachedEffects {
public:
    // --- these end by themselves
    static void PlaySynthesisVFX(Point point);
    static void PlaySynthesisVFX(Vec3 worldPos);
    static void PlayDoubleClickVFX(const MapObject& mapObject);
    static void PlayDoubleClick1_1VFX(const MapObject& mapObject);
    static void PlayDoubleClick2_2VFX(const MapObject& mapObject);
    static void PlayReleaseEffectVFX(MapObject& mapObject);  ///< call this when the object lands on the board
    static void PlayPurifierActivatedVFX(const MapObject& purifier);
    static void PlayPurificationPowerWorkingVFX(const MapGrid& mapGrid);
    static void PlayDeadLandCuredVFX(const MapGrid& mapGrid);
    static void PlayLightColumnVFX(const MapGrid& mapGrid);
    static void PlayLightColumnVFX(Vec3 position);
    static void PlayLightColumnVFX(Vec3 position, SceneObject& parent);

    // --- these stay until they are removed
    static void PlayLightColumnVFX(MapObject& dailyChest);
    /// Removes the column once its last particles have disappeared.
    static void RemoveLightColumnVFX(MapObject& dailyChest);
    static void PlayTrailEffectVFX(MapObject& mapObject);
    static void RemoveTrailEffectVFX(MapObject& mapObject);
    static void PlayPlunderFightingVFX(const MapGrid& mapGrid);
    static void RemovePlunderFightingVFX();  ///< removes the effect from all cells
    /// Shows the effect at `sleepSlider`, the bar with the remaining time.
    static void PlayMonsterSleepingVFX(MapObject& monsterHome, SceneObject& sleepSlider);
    static void RemoveMonsterSleepingVFX(MapObject& monsterHome);
    static void PlayCollectingVFX(MapObject& target);
    static void RemoveCollectingVFX(MapObject& target);
    static void PlayPollutionVFX(MapObject& target);
    static void RemovePollutionVFX(MapObject& target);
    static void PlayBuildingSmoke(MapObject& building);
    static void RemoveBuildingSmoke(MapObject& building);
    static void PlayMapChestUnlockedVFX(MapObject& chest);
    static void RemoveMapChestUnlockedVFX(MapObject& chest);
    static void PlayRefilledVFX(MapObject& mapObject);
    static void RemoveRefilledVFX(MapObject& mapObject);
    static void PlayWeeklyCard2(MapObject& activityItem);
    static void RemoveWeeklyCard2(MapObject& activityItem);

    /// Shows an effect on a sealed cell: leaves that fall for `time` seconds, or in a high-end area, an animated grove.
    /// Returns the random point in seconds at which the grove's loop starts, or 0 for leaves.
    static float PlaySealLockForestVFX(const MapGrid& grid, int time);
    static void RemoveSealLockForestVFX(Point point);
    static void PlaySealLockSmokeVFX(Point point, Vec3 position);
    static void RemoveSealLockSmokeVFX(Point point);

private:
    /// The next two functions attach an effect to the object's picture, or to the ground below the object. They do
    /// nothing if the object already has an effect.
    static void AttachToEntity(MapObject& owner, std::string_view effectName);
    static void AttachToGround(MapObject& owner, std::string_view effectName);
};
