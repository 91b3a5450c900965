#pragma once

/// The player's progress on the island, which decides part of the loot. `IslandProgress` keeps it up to date.
struct IslandSchedule {
    int buildingScheduleType = 0;   ///< object type (id / 100) of the buildings to complete next
    int buildingScheduleGroup = 0;  ///< `GreenHillData::group` of these buildings
    int playerScheduleType = 0;     ///< object type of the islander to unlock next
    int playerScheduleGroup = 0;
};
extern constinit IslandSchedule islandSchedule;
