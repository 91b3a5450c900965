#pragma once

#include <cstdint>
#include <vector>

#include "core/player/player_state.h"

namespace GameProto {
class Alliance_task_response;
}

/// What one member has done in the current activity.
struct SingleContributionRankingData {
    int id = 0;
    int totalScore = 0;
    int finishCount = 0, giveUpCount = 0, failedCount = 0;
    int ranking = 0;
    bool isLeader = false;
};

/// Ranks the members by their points in the alliance's activity.
class SingleContributionRankingModel {
public:
    static void ReqeustLeagueRankData();
    static void ReqeustMemberRankDataCallback(const GameProto::Alliance_task_response& reply);

    static constinit inline std::vector<SingleContributionRankingData> singleContributionRankingList;
    static inline auto& isShowUI = PlayerState<bool>();  ///< true if the next reply opens the ranking's window
    /// raised when a request has been answered or has failed; the button that opens the ranking then works again
    static constinit inline Event<void()> Event_ActivationScoreRankButton;

private:
    /// Adds the members who have no points yet and joined before `beginTime`. Members with an unknown `joinTime` (0)
    /// are added too.
    static void AddSameLeagueMember(std::int64_t beginTime);
    static void SortSingleContributionRankingList();
};
