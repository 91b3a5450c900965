#pragma once

#include <span>
#include <string_view>

enum class MapMode : int;
struct GameSceneData;
struct MapDataCache;

namespace GameProto {
class Davidiv_island_data;
class Grid_data;
}  // namespace GameProto

/// Functions that the models of the home map, the anniversary map and the island share: they fill the saved state of a
/// map, and keep it up to date.
class GameSceneModelUtil {
public:
    /// Fills the scene with the server's cells. For the home map the server sends all cells; for other maps the layout
    /// provides the rest.
    static void LoadDataFromServer(GameSceneData& scene, int width, int height, const MapDataCache& layout,
                                   std::span<const GameProto::Grid_data* const> cells, MapMode mode);
    static void MSLoadDataFromServer(GameSceneData& scene, const MapDataCache& layout,
                                     const GameProto::Davidiv_island_data& island);

    /// Adds the countdowns of the local table to the server's objects. For objects that have no row in the table,
    /// starts new countdowns. Returns true if the table does not exist yet.
    static bool MergeLocalData(GameSceneData& scene, std::string_view tableName);

    /// Copies the current board into `scene`, and saves the objects' countdowns in the local table.
    static void SaveSceneData(GameSceneData& scene);
};
