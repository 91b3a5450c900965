#pragma once

/// The island's progress, for loot that depends on it. `IslandProgress` keeps it up to date.
struct IslandSchedule {
    int buildingScheduleType = 0;   ///< object type of the current building chain
    int buildingScheduleGroup = 0;  ///< and its island group
    int playerScheduleType = 0;     ///< the same for characters
    int playerScheduleGroup = 0;
};
extern constinit IslandSchedule islandSchedule;
