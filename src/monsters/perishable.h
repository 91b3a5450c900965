#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"

class MapObject;

/// The end of what has no hit points left: what floats fades first; then it drops its loot and leaves the board.
/// Battles only hide their dead.
class Perishable {
public:
    Event<void(MapObject&)> Event_SelfDeadBeforAnimation, Event_DeathAnimationFinish;
    Event<float(MapObject&)> Event_GetDyingAnimationDuration;  ///< seconds; 1 when nobody answers

    void SelfDead();
    void SelfDead_Frame();  ///< in the frame-stepped battle
    void DeadAnimationStatusEnter();
    void DeathAnimationFinish();
    void DeadStatusEnter();
    /// Places the loot, and tells the server of it and of the death.
    void DestroyOutPut();
    void PauseDyingAnimation();
    void ResumeDyingAnimation();

    Sequence DyingAnimation;
    Vec3 deadPosition;

private:
    float DyingSeconds();
};
