#pragma once

/// How far the island has come, for loot that follows its progress. The island model keeps it up to date.
struct IslandSchedule {
    int buildingScheduleType = 0;   ///< object type under construction
    int buildingScheduleGroup = 0;  ///< and its group
    int playerScheduleType = 0;     ///< the same for characters
    int playerScheduleGroup = 0;
};
extern constinit IslandSchedule islandSchedule;
