#pragma once

#include <map>
#include <vector>

#include "engine/base/event.h"
#include "protocol/messages.h"

/// One entry of a ranking.
struct LeaderboardData {
    GameProto::Rank_info info;
    int actualRanking = -1;  ///< in the arena from 0; -1: not ranked
    int displayRanking = 0;
    int rankingChange = 0;  ///< places gained since the list before
};

/// The rankings of all players.
class LeaderboardModel {
public:
    /// The last known ranks from the device, then the new ones from the server.
    static void InitDataFromServer();

    static void RequestAllRankData() {}                            // STUB
    static int GetCurrentRank(GameProto::RANK_TYPE) { return 0; }  // STUB
    static constinit inline Event<void(GameProto::RANK_TYPE)> Event_RefreshRank;

    /// Takes a new ranking of the arena.
    static void GetRankChange(GameProto::RANK_TYPE type, const GameProto::Rank_response& reply);
    static std::map<GameProto::RANK_TYPE, std::vector<LeaderboardData>>& RankDic();
    static std::map<GameProto::RANK_TYPE, LeaderboardData>& MyRankData();
};
