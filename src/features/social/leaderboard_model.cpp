#include "features/social/leaderboard_model.h"

void LeaderboardModel::InitDataFromServer() {}  // STUB

std::map<GameProto::RANK_TYPE, std::vector<LeaderboardData>>& LeaderboardModel::RankDic() {
    static std::map<GameProto::RANK_TYPE, std::vector<LeaderboardData>> rankDic;
    return rankDic;
}

std::map<GameProto::RANK_TYPE, LeaderboardData>& LeaderboardModel::MyRankData() {
    static std::map<GameProto::RANK_TYPE, LeaderboardData> myRankData;
    return myRankData;
}

// STUB: it lists the rows, but keeps no snapshot and so knows of no change.
void LeaderboardModel::GetRankChange(GameProto::RANK_TYPE type, const GameProto::Rank_response& reply) {
    auto& rows = RankDic()[type];
    rows.clear();
    MyRankData()[type] = {reply.my_info(), reply.my_rank()};
    for (const GameProto::Rank_info& info : reply.data().info()) {
        const int place = static_cast<int>(rows.size());
        rows.push_back({info, place, place});
    }
}
