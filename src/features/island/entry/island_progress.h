#pragma once

#include <string_view>
#include <vector>

#include "config/row.h"

struct MapObjectData;
struct MSHandBookData;

/// Tracks the player's progress on the island: which building chain and which islander come next. Part of the loot and
/// of the shop's goods depends on this.
class IslandProgress {
public:
    /// The types of the objects that the player has to create, in order. The first list contains islanders, the second
    /// one buildings.
    static constinit std::vector<std::vector<int>> msFindList;
    static constinit int playerScheduleIndex, buildingScheduleIndex;

    /// Turns a text such as "3,5,7_2,4" into {{3, 5, 7}, {2, 4}}.
    static std::vector<std::vector<int>> ParseFindList(std::string_view text);
    static void BuildMSFindList();  ///< fills `msFindList`, and resets the player's progress in both lists
    static void CheckScheduleFromHandBook();
    static void Event_MSHandBookChangeHandler(const MSHandBookData& chain);

    /// These functions return the object with this tag that the shop sells at the player's current progress, or null.
    /// `stage` is a `GreenHillShopData::group`.
    static RowPtr<MapObjectData> GetCurrentBuildingShopId(int stage, int tag);
    static RowPtr<MapObjectData> GetCurrentPlayerShopId(int tag);
};
