#pragma once

#include <memory>
#include <string>

struct EntityAndMonsterDataCache;
struct MapDataCache;
struct MapGridPurificationDataCache;

/// The saved state of the home map, the anniversary map or the island. The map's model fills it with the server's data,
/// and the board is built from it. When the player leaves the map, the board's state is saved here.
struct GameSceneData {
    GameSceneData();

    std::string mapDataFileName;
    int chapterIndex = 0;  ///< 0 home map, 4000 anniversary map, 5000 island
    std::shared_ptr<MapDataCache> mapData;
    std::shared_ptr<EntityAndMonsterDataCache>
        entityAndMonsterData;  ///< objects on cells, then creatures and floating ones
    /// One entry for each cell of `mapData`, in the same order.
    std::shared_ptr<MapGridPurificationDataCache> purificationData;
    std::shared_ptr<EntityAndMonsterDataCache> skyData;
};
