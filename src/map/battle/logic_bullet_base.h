#pragma once

#include <cstdint>

#include "config/row.h"
#include "engine/base/math.h"

struct BulletInfoData;

/// A shot in a battle of `LogicBattleSystem`: only a timer that runs until the shot hits. Times are in milliseconds.
class LogicBulletBase {
public:
    virtual ~LogicBulletBase() = default;

    /// Call this after setting both positions and the speed.
    virtual void Initialize();
    virtual void CustomUpdate(std::int64_t milliseconds);
    virtual void Clear();

    int uniqueId = 0;
    int shooterIndex = 0, targetIndex = 0;
    double speed = 0;
    int damage = 0, damageExtra = 0;
    Vec3 startPosition, targetPosition;
    RowPtr<BulletInfoData> tableData;
    std::int64_t totalTime = 0, timer = 0, timeDelta = 0;
    bool isAlive = false;  ///< true while the shot is flying
    bool isUsed = false;   ///< true once the shot has hit, so that it does not hit again
    bool isHit = false;
};
