#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"

struct MapObjectData;
struct MSHandBookData;

/// Which chain of buildings and which islander the player is working on. Loot and shop follow it; the types and groups
/// stand in `islandSchedule`.
class IslandProgress {
public:
    /// The chains in the order in which they are walked: first those of islanders, then those of buildings.
    static constinit std::vector<std::vector<int>> msFindList;
    static constinit int playerScheduleIndex, buildingScheduleIndex;

    static std::vector<std::vector<int>> ParseFindList(std::string_view text);  ///< "3,5,7_2,4"
    static void BuildMSFindList();                                              ///< and starts at the first chains
    static void CheckScheduleFromHandBook();
    static void Event_MSHandBookChangeHandler(const MSHandBookData& chain);

    /// What the shop offers under a tag, or none.
    static RowPtr<MapObjectData> GetCurrentBuildingShopId(int stage, int tag);
    static RowPtr<MapObjectData> GetCurrentPlayerShopId(int tag);
};
