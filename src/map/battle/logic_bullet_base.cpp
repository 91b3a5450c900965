/*
 * Treats a shot as a stopwatch: `Initialize` derives the flight time, and `CustomUpdate` lets it
 * run out.
 */
#include "map/battle/logic_bullet_base.h"

void LogicBulletBase::Initialize() {
    static constinit int nextId = 0;
    uniqueId = nextId++;
    isAlive = true;
    const double distance = Distance(startPosition, targetPosition);
    // A distance of 3 at speed 2 takes 1500 ms. Without a positive speed the first update ends the
    // shot.
    totalTime = speed > 0 ? static_cast<std::int64_t>(distance / speed * 1000) : 0;
}

void LogicBulletBase::CustomUpdate(std::int64_t milliseconds) {
    timeDelta = milliseconds;
    if (timer < totalTime) {
        timer += milliseconds;
    } else {
        isAlive = false;
    }
}

void LogicBulletBase::Clear() {
    uniqueId = shooterIndex = targetIndex = 0;
    speed = 0;
    damage = 0;
    totalTime = timer = 0;
    targetPosition = {};
    tableData = nullptr;
    isAlive = isUsed = isHit = false;
}
