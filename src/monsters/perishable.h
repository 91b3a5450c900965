#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"

class MapObject;

/// Lets an object die when it has no hit points left. Floating objects fade out first; then the object drops its loot
/// and leaves the board. Fighters in battles drop nothing.
class Perishable {
public:
    Event<void(MapObject&)> Event_SelfDeadBeforAnimation, Event_DeathAnimationFinish;
    /// the handler returns the duration in seconds; without a handler, the duration is 1
    Event<float(MapObject&)> Event_GetDyingAnimationDuration;

    void SelfDead();
    void SelfDead_Frame();  ///< replaces `SelfDead` in the frame-stepped battle
    void DeadAnimationStatusEnter();
    void DeathAnimationFinish();
    void DeadStatusEnter();
    /// Places the loot, and reports both the loot and the death to the server.
    void DestroyOutPut();
    void PauseDyingAnimation();
    void ResumeDyingAnimation();

    Sequence DyingAnimation;
    Vec3 deadPosition;

private:
    float DyingSeconds();
};
