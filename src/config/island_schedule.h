#pragma once

/// The island's progress, for loot that depends on it. `IslandProgress` keeps it up to date.
struct IslandSchedule {
    int buildingScheduleType = 0;   ///< object type of the building chain that the player has reached
    int buildingScheduleGroup = 0;  ///< island group of that chain
    int playerScheduleType = 0;     ///< object type of the character chain that the player has reached
    int playerScheduleGroup = 0;
};
extern constinit IslandSchedule islandSchedule;
