#pragma once

#include "engine/base/math.h"

/// A creature's stroll, which is what it does when `CreatureDecisions` finds no work for it.
class CreatureBrain {
public:
    Vec3 TargetPos() const { return targetPos; }
    /// The creature sets off at once.
    void SetTargetPos(Vec3 pos);
    void SettingTargetPos(Vec3 pos) { SetTargetPos(pos); }
    /// One frame of the way.
    void Wander();

    Vec3 targetPos;
};
