// The part of `CacheWriters` that saves the balls of `BatterballMgr`.

#include <boost/json.hpp>

#include "map/objects/producers/batterball_mgr.h"
#include "storage/local_cache.h"
#include "storage/saved_object_json.h"

void CacheWriters::SaveBatterballData() {
    LocalCache::RewriteTable("batter_ball", [](Command& write) {
        for (const auto& [chapter, balls] : BatterballMgr::BatterballDic()) {
            boost::json::array list;
            for (const auto& ball : balls) list.emplace_back(boost::json::serialize(ToSavedObject(*ball)));
            write(chapter, boost::json::serialize(list));
        }
    });
}
