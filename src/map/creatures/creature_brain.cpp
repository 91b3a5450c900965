/*
 * Stores the goal before switching to the wander status, then steps towards it at the creature's
 * own speed.
 */
#include "map/creatures/creature_brain.h"

#include "map/creatures/creature_support.h"
#include "map/objects/map_object.h"

void CreatureBrain::SetTargetPos(Vec3 pos) {
    targetPos = pos;
    Self(this).SwitchStatus(StatusName::WanderStatus);
}

void CreatureBrain::Wander() {
    MapObject& self = Self(this);
    StepTowards(self, targetPos, self.MoveSpeed());
}
