#pragma once

#include "engine/base/math.h"
#include "engine/scene/task.h"

class MapObject;

/// Moves the camera during a raid while the player has to wait: when the defenders wake up, and when the last creature
/// of a side dies in slow motion. A base class of `PlunderMgr`.
class RaidStaging {
public:
    /// Stops the raid's clock, shows both sides, and then starts the fight.
    static void PlayFinghtAnimation();
    static void StopFinghtAnimation();
    static void StartStartFighting();

    /// Darken the map for the fight, and brighten it again.
    static void EnterFightingAnimation();
    static void StopEnterFightingAnimation();

    static void HandleFinalMonsterDead(MapObject& creature);
    static void FinalMonster_DeathAnimationFinish(MapObject& creature);
    /// Lets a close-up continue at normal speed.
    static void EndSlowMotion();

    static constinit bool plunderTimingPause;  ///< true while the raid's clock is stopped
    static constinit Vec3 buildAppearPostion;  ///< position of the house that the defenders come from
    static constinit float EnterScale;         ///< the player's own zoom, before the game moved the camera

protected:
    /// Ends any intro or close-up, and gives the camera back to the player.
    static void EndStaging();

private:
    static Task PlayIntro();
    static Task PlayCloseUp(MapObject* creature);
    static void EndCloseUp();
};
