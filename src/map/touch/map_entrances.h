#pragma once

#include <algorithm>
#include <array>
#include <string_view>

/// The buildings beside the board that open a feature when tapped, with the names of their scene objects.
class MapEntrances {
public:
    static constexpr std::string_view QitianleEntrance = "QitianleEntrance";
    static constexpr std::string_view EvolutionaryEntrance = "EvolutionaryEntrance";
    static constexpr std::string_view DailyReward = "DailyReward";
    static constexpr std::string_view AnniversaryEntrance = "AnniversaryEntrance";
    static constexpr std::string_view SkinPiecesEntrance = "SkinPiecesEntrance";
    static constexpr std::string_view MiraclePlacementEntrance = "MiraclePlacementEntrance";

    /// Opens the window that leads to the island and the anniversary map. If the data about the island is still
    /// missing, shows a toast instead and returns false.
    static bool ShowSideMaps();
    /// Opens the feature behind the entrance, or tells the player why it is still closed.
    static void Enter(std::string_view name);

protected:
    static bool IsEntrance(std::string_view name) {
        constexpr std::array kAll{QitianleEntrance,    EvolutionaryEntrance, DailyReward,
                                  AnniversaryEntrance, SkinPiecesEntrance,   MiraclePlacementEntrance};
        return std::ranges::find(kAll, name) != kAll.end();
    }
};
