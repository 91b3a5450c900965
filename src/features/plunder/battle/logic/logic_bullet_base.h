#pragma once

#include <cstdint>

#include "config/row.h"
#include "engine/base/math.h"

struct BulletInfoData;

/// A shot as the frame-stepped battle computes it: only a clock that runs until it hits. Times are milliseconds.
class LogicBulletBase {
public:
    virtual ~LogicBulletBase() = default;

    /// After both positions and the speed have been set.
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
    bool isAlive = false;  ///< it still flies
    bool isUsed = false;   ///< its damage has been dealt
    bool isHit = false;
};
