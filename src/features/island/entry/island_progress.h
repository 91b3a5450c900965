#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"

struct MapObjectData;
struct MSHandBookData;

/// Tracks which chain of buildings and which islander the player is working on, since loot and the shop depend on it.
/// `islandSchedule` holds their types and groups.
class IslandProgress {
public:
    /// The object types in the order in which the player works on them: islanders in the first list, buildings in the
    /// second.
    static constinit std::vector<std::vector<int>> msFindList;
    static constinit int playerScheduleIndex, buildingScheduleIndex;

    static std::vector<std::vector<int>> ParseFindList(std::string_view text);  ///< reads a text such as "3,5,7_2,4"
    static void BuildMSFindList();  ///< fills `msFindList`, and starts again at its first entries
    static void CheckScheduleFromHandBook();
    static void Event_MSHandBookChangeHandler(const MSHandBookData& chain);

    /// Return the object that the shop sells under a tag at the moment, or null.
    static RowPtr<MapObjectData> GetCurrentBuildingShopId(int stage, int tag);
    static RowPtr<MapObjectData> GetCurrentPlayerShopId(int tag);
};
