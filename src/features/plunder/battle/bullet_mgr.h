#pragma once

#include "features/plunder/battle/bullet_base.h"

/// One pool of bullets for each row.
class BulletMgr {
public:
    /// Inactive until it is given its shot.
    static BulletBase& GetOneBullet(const BulletInfoData& row);
    static void RecycleOneBullet(BulletBase& bullet);
};
