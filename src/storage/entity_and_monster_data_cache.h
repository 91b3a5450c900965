#pragma once

#include <memory>
#include <vector>

#include "engine/base/ordered_map.h"
#include "storage/map_object_game_data.h"

/// The saved objects of one map.
struct EntityAndMonsterDataCache {
    int chapterIndex = 0;
    std::vector<std::shared_ptr<MapObjectGameData>> entityList;
};
BOOST_DESCRIBE_STRUCT(EntityAndMonsterDataCache, (), (chapterIndex, entityList))

/// The saved objects by position and id, used while the board loads.
struct EntityAndMonsterDataTempCache {
    int chapterIndex = 0;
    OrderedMap<MapObjectGameDataKey, std::shared_ptr<MapObjectGameData>> dict;
};
