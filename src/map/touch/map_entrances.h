#pragma once

#include <string_view>

/// The buildings beside the board that open features, identified by the names of their scene objects.
class MapEntrances {
public:
    static constexpr std::string_view QitianleEntrance = "QitianleEntrance";
    static constexpr std::string_view EvolutionaryEntrance = "EvolutionaryEntrance";
    static constexpr std::string_view DailyReward = "DailyReward";
    static constexpr std::string_view AnniversaryEntrance = "AnniversaryEntrance";
    static constexpr std::string_view SkinPiecesEntrance = "SkinPiecesEntrance";
    static constexpr std::string_view MiraclePlacementEntrance = "MiraclePlacementEntrance";

    /// Opens the window behind the gate to the islands, and advances the guides that point to the gate. A button of the
    /// main screen does the same, because the main screen may cover the gate. If nothing is known about the island yet,
    /// shows a toast and returns false.
    static bool ShowSideMaps();

protected:
    static bool IsEntrance(std::string_view name);
    /// Opens the feature, or tells the player what is still missing for it.
    static void Enter(std::string_view name);
};
