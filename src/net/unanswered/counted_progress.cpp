/*
 * Passes a deed on to each open goal that it counts for, and settles the unanswered counts against
 * the goals' progress before the kept deeds are counted.
 */
#include "net/unanswered/counted_progress.h"

#include <map>

CountedProgress::CountedProgress(std::string_view deedsName, std::string_view countsName, Find findGoals,
                                 void (*askServer)())
    : EarlyDeeds(deedsName,
                 [findGoals](const Deed& deed) {
                     // Uses the captured parameter, because `find` is initialized only after both
                     // base classes.
                     for (const Goal& goal : findGoals(&deed)) goal.report(deed.count);
                 }),
      UnansweredCounts(countsName, askServer),
      find(findGoals) {}

void CountedProgress::Settle(std::int64_t since) const {
    std::map<Counter, Goal> open;
    // If two goals share a counter, only the first is used.
    for (const Goal& goal : find(nullptr)) open.emplace(goal.counter, goal);
    const auto progress = [&](Counter counter) {
        const auto goal = open.find(counter);
        return goal == open.end() ? std::nullopt : std::optional(goal->second.progress);
    };
    UnansweredCounts::Settle(progress, [&](Counter counter, int missing) { open.at(counter).report(missing); });
    CountKept(since);
}
