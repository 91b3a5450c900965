#pragma once

#include "engine/base/math.h"
#include "engine/scene/task.h"

class MapObject;

/// Plays two scenes during a raid: the defenders wake up, and the last creature of a side dies in slow motion. A base
/// class of `PlunderMgr`.
class RaidStaging {
public:
    /// Pauses the raid's clock, shows the defenders and then the raiders, and starts the fight.
    static void PlayFinghtAnimation();
    static void StopFinghtAnimation();
    static void StartStartFighting();

    /// Darkens the map for the fight. `StopEnterFightingAnimation` brightens it again.
    static void EnterFightingAnimation();
    static void StopEnterFightingAnimation();

    static void HandleFinalMonsterDead(MapObject& creature);
    static void FinalMonster_DeathAnimationFinish(MapObject& creature);
    /// Resets the game to normal speed if a close-up has slowed it down.
    static void EndSlowMotion();

    static constinit bool plunderTimingPause;  ///< true while the intro of the fight pauses the raid's clock
    static constinit Vec3 buildAppearPostion;  ///< position of the defenders' house; unchanged if there is none
    static constinit float EnterScale;         ///< the player's zoom before an intro or close-up, restored afterwards

protected:
    /// Ends any intro or close-up, and gives the camera back to the player.
    static void EndStaging();

private:
    static Task PlayIntro();
    static Task PlayCloseUp(MapObject* creature);
    static void EndCloseUp();
};
