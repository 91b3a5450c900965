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

/// What the models of the maps that stay have in common: filling the picture of their map and keeping it up to date.
class GameSceneModelUtil {
public:
    /// Takes the cells from the server. On the home map it sends all of them; elsewhere the layout has the others.
    static void LoadDataFromServer(GameSceneData& scene, int width, int height, const MapDataCache& layout,
                                   std::span<const GameProto::Grid_data* const> cells, MapMode mode);
    static void MSLoadDataFromServer(GameSceneData& scene, const MapDataCache& layout,
                                     const GameProto::Davidiv_island_data& island);

    /// Lays the countdowns of the local table over the server's objects; what it doesn't know starts afresh. True when
    /// there is no such table yet.
    static bool MergeLocalData(GameSceneData& scene, std::string_view tableName);

    /// Takes the board as it stands, and writes its countdowns.
    static void SaveSceneData(GameSceneData& scene);
};
