#pragma once

#include <string_view>

#include "core/basics/point.h"
#include "engine/base/math.h"

class MapGrid;
class MapObject;
class SceneObject;

/// Effects that belong to an object or a cell of the board. An owner has one at a time; taking away an effect that it
/// doesn't have does nothing.
class BoardEffects {
public:
    // --- they leave by themselves
    static void PlayDoubleClickVFX(const MapObject& mapObject);
    static void PlayDoubleClick1_1VFX(const MapObject& mapObject);
    static void PlayDoubleClick2_2VFX(const MapObject& mapObject);
    static void PlayReleaseEffectVFX(MapObject& mapObject);  ///< it lands on the board
    static void PlayPurifierActivatedVFX(const MapObject& purifier);
    static void PlayPurificationPowerWorkingVFX(const MapGrid& mapGrid);
    static void PlayDeadLandCuredVFX(const MapGrid& mapGrid);
    static void PlayLightColumnVFX(const MapGrid& mapGrid);
    static void PlayLightColumnVFX(Vec3 position);
    static void PlayLightColumnVFX(Vec3 position, SceneObject& parent);

    // --- they stay until they are taken away
    static void PlayLightColumnVFX(MapObject& dailyChest);
    static void RemoveLightColumnVFX(MapObject& dailyChest);  ///< once its last particles are gone
    static void PlayTrailEffectVFX(MapObject& mapObject);
    static void RemoveTrailEffectVFX(MapObject& mapObject);
    static void PlayTrailVFX(SceneObject& parent, std::string_view sortingLayerName);
    static void RemoveTrailVFX(SceneObject* parent);
    static void PlayPlunderFightingVFX(const MapGrid& mapGrid);
    static void RemovePlunderFightingVFX();  ///< all of them
    /// Stands where the bar with the time left stands.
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

    /// Returns how far the figure of a high-end area has begun its movement, in seconds; 0 for other areas.
    static float PlaySealLockForestVFX(const MapGrid& grid, int time);
    static void RemoveSealLockForestVFX(Point point);
    static void PlaySealLockSmokeVFX(Point point, Vec3 position);
    static void RemoveSealLockSmokeVFX(Point point);

protected:
    static void ForgetOwners();
};
