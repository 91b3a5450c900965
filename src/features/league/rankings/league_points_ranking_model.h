#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/text/hex_color.h"
#include "engine/base/math.h"

namespace GameProto {
class Alliance_rank_response;
}

/// One alliance in the ranking by activity points.
struct LeaguePointsRankingData {
    static constexpr int kSpacer = -1;  ///< the id of the empty row at the end

    int ranking = 0;
    int rankingChange = 0;  ///< places gained when the order last changed; negative if places were lost
    int id = 0;
    int iconId = 0;
    std::string name;
    int totalScore = 0;
};

/// Ranks the alliances by their points in the current activity. The device remembers the order that the player saw
/// last.
class LeaguePointsRankingModel {
public:
    static constexpr Color myselfColor = HexColor(0xF2F3E4), othersColor = HexColor(0x7D5526);

    /// Requests the ranking, and opens its window when the reply arrives.
    static void ReqeustLeagueRankData();
    static void ReadRanking(const GameProto::Alliance_rank_response& reply);

    static bool isHaveMyself() { return mineIndex >= 0; }
    /// Returns the player's alliance, with `ranking` 0 if it is not ranked.
    static LeaguePointsRankingData mineData();

    static constinit inline std::vector<LeaguePointsRankingData> leaguePointsRankingDataList;
    static constinit inline std::vector<int> rankingChangeList, rankingChangeIdList;
    static constinit inline int mineIndex = -1;
    /// end time of the activity, which serves as the activity's id
    static constinit inline std::int64_t lastEndTime = 0;
    /// raised when a request has been answered or has failed; the button that opens the ranking then works again
    static constinit inline Event<void()> Event_ActivationLeagueRankButton;

private:
    static const std::vector<int>& ShowRankingChangeList();
    /// Adds an empty row at the end, so that the pinned row does not cover the last alliance.
    static void AddFakeData();
};
