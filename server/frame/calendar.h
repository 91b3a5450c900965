#pragma once

#include <string>

#include "server/frame/world.h"

namespace Server {

/// One round of a repeating activity. It begins and ends at midnight UTC; times are in seconds.
struct Period {
    bool isOpen = false;
    int round = 0;  ///< new for each round; if it differs from the saved one, reset the player's progress
    std::int64_t start = 0, end = 0;
};

/// Returns the current round of content/calendar/NAME.json. Between two rounds, returns the previous one. The file
/// looks like {"firstDay": 0, "days": 7, "everyDays": 14}; days count from the day on which the world's first player
/// registered.
Period PeriodOf(World& world, const std::string& name);

/// Returns the current round, or the next one between two rounds.
Period PeriodAhead(World& world, const std::string& name);

/// Moves the calendar so that this round begins today.
void OpenPeriod(World& world, const std::string& name, int round);
/// Closes the activity until `OpenPeriod` is called.
void ClosePeriod(World& world, const std::string& name);

}  // namespace Server
