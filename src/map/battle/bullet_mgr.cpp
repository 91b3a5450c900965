/*
 * Lends out projectiles and takes them back, with one pool for each row id. A projectile's own
 * data tells which pool it returns to, so it needs a shot before it can be recycled.
 */
#include "map/battle/bullet_mgr.h"

#include <map>

#include "config/rows/monster_rows.h"
#include "core/resources/res_mgr.h"
#include "engine/base/debug.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

namespace {
std::map<int, ComponentPool<BulletBase>>& Pools() {
    static std::map<int, ComponentPool<BulletBase>> bulletDic;
    return bulletDic;
}
}  // namespace

BulletBase& BulletMgr::GetOneBullet(const BulletInfoData& row) {
    auto pool = Pools().find(row.id);
    // The first request for a row loads its prefab and creates the pool.
    if (pool == Pools().end()) {
        pool = Pools().try_emplace(row.id, ResMgr::Load<Template>(row.prefab), CommonObjectMgr::PoolParent()).first;
    }
    return *pool->second.GetInstanceActiveFalse();
}

void BulletMgr::RecycleOneBullet(BulletBase& bullet) {
    // A projectile without data, such as one recycled already, is logged and otherwise left alone.
    const auto pool = bullet.Data() ? Pools().find(bullet.Data()->InforData->id) : Pools().end();
    if (pool == Pools().end()) return Debug::LogError("回收子弹错误，没有此子弹的对象池");
    pool->second.RecycleInstance(Ref(&bullet));
    // Reset only now, because the lookup above needs the row id.
    bullet.data.reset();
}
