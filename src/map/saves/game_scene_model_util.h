#pragma once

#include <span>
#include <string_view>

struct GameSceneData;
struct MapDataCache;

namespace GameProto {
class Davidiv_island_data;
class Grid_data;
}  // namespace GameProto

/// Where a feature keeps the lowest id of the areas that are still sealed, for the server's cells and for those
/// from the layout. Ids are only lowered. Null if the map has no sealed areas.
struct LowestSeals {
    int *sent = nullptr, *laidOut = nullptr;
};

/// Fills the `GameSceneData` of the home map, the anniversary map or the island, from the server's data or from the
/// current board.
class GameSceneModelUtil {
public:
    /// Fills the scene with the server's cells. For the home map the server sends all cells; for maps with `seals`,
    /// missing cells are taken from `layout`.
    static void LoadDataFromServer(GameSceneData& scene, int width, int height, const MapDataCache& layout,
                                   std::span<const GameProto::Grid_data* const> cells, LowestSeals seals = {});
    static void MSLoadDataFromServer(GameSceneData& scene, const MapDataCache& layout,
                                     const GameProto::Davidiv_island_data& island, LowestSeals seals = {});

    /// Adds the countdowns that are saved in the local table `tableName` to the objects in `scene`. Starts new
    /// countdowns for objects without a row.
    static void MergeLocalData(GameSceneData& scene, std::string_view tableName);

    /// Copies the current board into `scene`. Except on the island, also saves the objects' countdowns in the cache
    /// database.
    static void SaveSceneData(GameSceneData& scene);
};
