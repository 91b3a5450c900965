#pragma once

#include <cstdint>
#include <deque>
#include <map>

#include "core/basics/point.h"
#include "engine/base/math.h"
#include "map/objects/object_enums.h"

/// The values of a fighter that do not change during a battle. Times are in milliseconds.
struct BattleUnitStaticData {
    void Clear();

    std::int64_t maxHP = 0;
    int generalPower = 0;  ///< base damage of one shot
    int extraGeneralPower = 0;
    std::int64_t attackInterval = 0;  ///< pause between the shots of a volley
    int attackNumber = 0;             ///< number of shots in a volley
    std::int64_t attackTime = 0;      ///< duration of a volley
    int damageStackIntervalTime = 0;
    std::int64_t attackAnimationTime = 0;
    std::int64_t attackWaitTime = 0;    ///< pause after a volley
    std::int64_t attackFowardTime = 0;  ///< from the start of a volley to its first shot
    bool highFrequencyAttack = false;
    int bulletId = 0;
    double bulletSpeed = 0;  ///< in world units per second
    bool bulletCanFollowTarget = false;
    Point area;
    bool isFly = false;
    bool IsBoss = false;
};

/// The values of a fighter that change during a battle. Times are in milliseconds.
struct BattleUnitRuntimeData {
    void Clear();
    Vec2 ActualPosition() const { return {calculatePos.x, calculatePos.y * 0.5f}; }

    /// Returns how many fighters of the group currently target this one. The next two functions change this count.
    int GetAsTargetCount(int groupId) const;
    void IncreaseAsTargetCount(int groupId) { ++asTargetDict[groupId]; }
    void DecreaseAsTargetCount(int groupId);

    StatusName currentStatus = StatusName::Idle;
    StatusName delaySwitchStatus = StatusName::Idle;  ///< the state to enter when `Frame_DelayStatus` ends
    std::int64_t hp = 0;
    Vec2 calculatePos;
    int attackedNumber = 0;  ///< number of shots fired in the current volley
    std::int64_t attackTimer = 0, attackIntervalTimer = 0, attackWaitTimer = 0, warningTimer = 0;
    int delaySwitchFrameCounter = 0, delaySwitchFrame = 0;  ///< in steps
    int attackPower = 0, extraAttackPower = 0;              ///< main and extra damage of the latest shot
    double movedTotalTime = 0;
    std::map<int, int> asTargetDict;
    std::deque<Vec2> vectorPath;
    Vec2 moveToPos;
};
