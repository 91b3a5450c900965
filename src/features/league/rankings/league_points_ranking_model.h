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
    int rankingChange = 0;  ///< places gained since the player last looked
    int id = 0;
    int iconId = 0;
    std::string name;
    int totalScore = 0;
};

/// The alliances by their points in the present activity. The device remembers the order that the player saw last.
class LeaguePointsRankingModel {
public:
    static constexpr Color upColor = HexColor(0x87B56E), downColor = HexColor(0xFE5E5E),
                           myselfColor = HexColor(0xF2F3E4), othersColor = HexColor(0x7D5526);

    /// Opens the window when the answer comes.
    static void ReqeustLeagueRankData();
    static void ReadRanking(const GameProto::Alliance_rank_response& reply);

    static bool isHaveMyself() { return mineIndex >= 0; }
    /// The player's alliance; at place 0 when it is not ranked.
    static LeaguePointsRankingData mineData();

    static constinit inline std::vector<LeaguePointsRankingData> leaguePointsRankingDataList;
    static constinit inline std::vector<int> rankingChangeList, rankingChangeIdList;
    static constinit inline int mineIndex = -1;
    static constinit inline std::int64_t lastEndTime = 0;                    ///< tells one activity from the next
    static constinit inline Event<void()> Event_ActivationLeagueRankButton;  ///< a request has ended, however

private:
    static const std::vector<int>& ShowRankingChangeList();
    /// Lets the last alliance scroll clear of the row that is pinned over the list.
    static void AddFakeData();
};
