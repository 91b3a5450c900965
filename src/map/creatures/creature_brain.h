#pragma once

#include "engine/base/math.h"

/// Lets a creature wander about when `CreatureDecisions` finds no work for it.
class CreatureBrain {
public:
    Vec3 TargetPos() const { return targetPos; }
    /// Makes the creature set off towards `pos` at once.
    void SetTargetPos(Vec3 pos);
    void SettingTargetPos(Vec3 pos) { SetTargetPos(pos); }
    /// Moves the creature towards `targetPos` for one frame.
    void Wander();

private:
    Vec3 targetPos;
};
