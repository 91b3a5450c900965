#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"

struct MapObjectData;
struct MSHandBookData;

/// Tracks the chain of buildings and the islander that the player is working on, because loot and the shop depend on
/// both. `islandSchedule` holds the types and groups of both.
class IslandProgress {
public:
    /// The object types in the order in which the player works on them: islanders in the first list, buildings in the
    /// second.
    static constinit std::vector<std::vector<int>> msFindList;
    static constinit int playerScheduleIndex, buildingScheduleIndex;

    static std::vector<std::vector<int>> ParseFindList(std::string_view text);  ///< reads a text such as "3,5,7_2,4"
    static void BuildMSFindList();  ///< fills `msFindList`, and sets the player back to the first entry of both lists
    static void CheckScheduleFromHandBook();
    static void Event_MSHandBookChangeHandler(const MSHandBookData& chain);

    /// Return the object that the shop sells under a tag at the moment, or null.
    static RowPtr<MapObjectData> GetCurrentBuildingShopId(int stage, int tag);
    static RowPtr<MapObjectData> GetCurrentPlayerShopId(int tag);
};
