#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"

class MapObject;

/// Removes an object that has no hit points left, and drops its loot. Fighters in battles drop nothing.
class Perishable {
public:
    Event<void(MapObject&)> Event_SelfDeadBeforAnimation, Event_DeathAnimationFinish;
    /// the handler returns the duration in seconds; without a handler, the duration is 1
    Event<float(MapObject&)> Event_GetDyingAnimationDuration;

    void SelfDead();
    void SelfDead_Frame();  ///< replaces `SelfDead` in battles of `BattleSystem`
    void DeadAnimationStatusEnter();
    void DeathAnimationFinish();
    void DeadStatusEnter();
    /// Places the loot. On the home map and the anniversary map, also reports the loot and the death to the server.
    void DestroyOutPut();
    void PauseDyingAnimation() { DyingAnimation.Pause(); }
    void ResumeDyingAnimation() { DyingAnimation.Resume(); }
    void SetDyingAnimation(Sequence animation) { DyingAnimation = animation; }
    void StopDyingAnimation() { DyingAnimation.Kill(); }
    void PutAway() {
        DyingAnimation.Kill();
        *this = {};
    }

private:
    float DyingSeconds();

    Sequence DyingAnimation;
    Vec3 deadPosition;
};
