#pragma once

#include <memory>
#include <string>

struct EntityAndMonsterDataCache;
struct MapDataCache;
struct MapGridPurificationDataCache;

/// The saved picture of a map that stays: home map, anniversary map or island. Its model fills it from the server's
/// data, the board builds the map from it and brings it up to date when it leaves.
struct GameSceneData {
    GameSceneData();

    std::string mapDataFileName;
    int chapterIndex = 0;  ///< 0, 4000 or 5000
    std::shared_ptr<MapDataCache> mapData;
    std::shared_ptr<EntityAndMonsterDataCache>
        entityAndMonsterData;  ///< objects on cells, then creatures and floating ones
    std::shared_ptr<MapGridPurificationDataCache> purificationData;  ///< one for each cell of `mapData`, in its order
    std::shared_ptr<EntityAndMonsterDataCache> skyData;
};
