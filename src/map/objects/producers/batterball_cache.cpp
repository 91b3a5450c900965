// The part of `CacheWriters` that saves the balls of `BatterballMgr`.

#include "map/objects/producers/batterball_mgr.h"
#include "storage/local_cache.h"

void CacheWriters::SaveBatterballData() {
    LocalCache::RewriteTable("batter_ball", [](Command& write) {
        for (const auto& [chapter, balls] : BatterballMgr::BatterballDic()) {
            write(chapter, BatterballMgr::Saved(chapter));
        }
    });
}
