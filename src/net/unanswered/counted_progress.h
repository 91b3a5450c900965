#pragma once

#include <vector>

#include "net/unanswered/early_deeds.h"
#include "net/unanswered/unanswered_counts.h"

/// Counts the player's deeds for goals such as tasks, whose progress the server adds up from reports. Each deed counts
/// once, even if it happens while the feature's data is loading, or if the reply to its report is lost.
class CountedProgress : public EarlyDeeds, public UnansweredCounts {
public:
    struct Goal {
        Counter counter;
        int progress = 0;                        ///< as the server knows it
        std::function<void(int change)> report;  ///< sends a report with the handler that `Until` returns
    };
    /// Returns the open goals that the deed counts for, or all open goals if `deed` is null.
    using Find = std::vector<Goal> (*)(const Deed* deed);

    /// The names are those of the saved records.
    CountedProgress(std::string_view deedsName, std::string_view countsName, Find findGoals,
                    void (*askServer)() = nullptr);

    /// Call when the data has arrived. Reports what the server has missed, and then calls `CountKept`.
    void Settle(std::int64_t since = 0) const;

private:
    Find find;
};
