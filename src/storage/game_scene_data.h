#pragma once

#include <memory>
#include <string>

struct EntityAndMonsterDataCache;
struct MapDataCache;
struct MapGridPurificationDataCache;

/// The saved state of the home map, the anniversary map or the island. It is filled with the server's data, from which
/// the board is then built. When the game is saved or the player leaves the map, the board's state is copied here.
struct GameSceneData {
    GameSceneData();

    std::string mapDataFileName;
    int chapterIndex = 0;  ///< 0 home map, 4000 anniversary map, 5000 island
    std::shared_ptr<MapDataCache> mapData;
    std::shared_ptr<EntityAndMonsterDataCache>
        entityAndMonsterData;  ///< objects on cells, then creatures and floating objects
    /// How far each cell is cured, in the order of the cells in `mapData`.
    std::shared_ptr<MapGridPurificationDataCache> purificationData;
    std::shared_ptr<EntityAndMonsterDataCache> skyData;
};
