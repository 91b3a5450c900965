#pragma once

#include <string_view>

/// The buildings beside the board that lead to features, by the names of their scene objects.
class MapEntrances {
public:
    static constexpr std::string_view QitianleEntrance = "QitianleEntrance";
    static constexpr std::string_view EvolutionaryEntrance = "EvolutionaryEntrance";
    static constexpr std::string_view DailyReward = "DailyReward";
    static constexpr std::string_view AnniversaryEntrance = "AnniversaryEntrance";
    static constexpr std::string_view SkinPiecesEntrance = "SkinPiecesEntrance";
    static constexpr std::string_view MiraclePlacementEntrance = "MiraclePlacementEntrance";

    /// The window behind the gate, which a button of the main screen opens as well: that may lie over the gate to which
    /// a guide points, so either leads the guides on. False, with a toast, while nothing is known of the island.
    static bool ShowSideMaps();

protected:
    static bool IsEntrance(std::string_view name);
    /// Opens the feature, or says what the player still lacks for it.
    static void Enter(std::string_view name);
};
