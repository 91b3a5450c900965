#pragma once

#include <string>

#include "server/frame/world.h"

namespace Server {

/// One round of something that repeats. Times are seconds; it begins and ends at midnight UTC.
struct Period {
    bool isOpen = false;
    int round = 0;  ///< reset a player's progress when it is not the saved one
    std::int64_t start = 0, end = 0;
};

/// The present round of content/calendar/NAME.json, or the last one while it pauses. The file says
/// {"firstDay": 0, "days": 7, "everyDays": 14}; days count from that on which the world's first player came.
Period PeriodOf(World& world, const std::string& name);

/// The present round of this name; while it pauses, the next one.
Period PeriodAhead(World& world, const std::string& name);

/// Lets this round begin today.
void OpenPeriod(World& world, const std::string& name, int round);
/// Keeps it closed until it is opened again.
void ClosePeriod(World& world, const std::string& name);

}  // namespace Server
