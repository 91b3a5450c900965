#pragma once

#include "engine/base/math.h"
#include "engine/scene/task.h"

class MapObject;

/// What the camera shows while the player of a raid has to wait: the defenders waking, and the last of a side falling
/// in slow motion. A facet of `PlunderMgr`.
class RaidStaging {
public:
    /// Stops the raid's clock, shows both sides and then starts the fight.
    static void PlayFinghtAnimation();
    static void StopFinghtAnimation();
    static void StartStartFighting();

    /// The map darkens for the fight, and is bright again.
    static void EnterFightingAnimation();
    static void StopEnterFightingAnimation();

    static void HandleFinalMonsterDead(MapObject& creature);
    static void FinalMonster_DeathAnimationFinish(MapObject& creature);
    /// A close-up goes on at the usual speed.
    static void EndSlowMotion();

    static constinit bool plunderTimingPause;  ///< the raid's clock stands still
    static constinit Vec3 buildAppearPostion;  ///< the house that the defenders come out of
    static constinit float EnterScale;         ///< the player's zoom

protected:
    /// Whatever is being shown ends now, and the player has his camera back.
    static void EndStaging();

private:
    static Task PlayIntro();
    static Task PlayCloseUp(MapObject* creature);
    static void EndCloseUp();
};
