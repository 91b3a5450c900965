#pragma once

#include "map/battle/bullet_base.h"

/// Pools of projectiles, one for each row of `BulletInfoData`.
class BulletMgr {
public:
    /// Returns an inactive projectile. `SetBulletData` activates it.
    static BulletBase& GetOneBullet(const BulletInfoData& row);
    static void RecycleOneBullet(BulletBase& bullet);
};
