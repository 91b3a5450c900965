#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "engine/base/event.h"

class Reply;

namespace GameProto {
class Rank_info;
class Rank_response;
enum RANK_TYPE : int;
}  // namespace GameProto

/// One row of a ranking. Ranks start at 1. In the arena, they start at 0, and `rankingChange` stays the same until the
/// order changes.
struct LeaderboardData {
    std::shared_ptr<const GameProto::Rank_info> info;  ///< never null
    int actualRanking = 0;                             ///< position in the list; unique
    int displayRanking = 0;                            ///< the rank that is shown; the same for equal scores
    int rankingChange = 0;                             ///< places gained since the last reply
};

/// A player's rank in the last reply. In the list of the arena, the order of the entries is the ranking, and
/// `rankIndex` is the change of rank.
struct LastRankData {
    int userID = 0;
    int rankIndex = 0;
};

/// Requests the rankings of all players every hour, and compares them with the previous ones.
class LeaderboardModel {
public:
    using Type = GameProto::RANK_TYPE;
    using Ranking = std::vector<std::shared_ptr<LeaderboardData>>;

    static constexpr int INIT_RANK = -1, MAX_PLAYER_COUNT = 100, REFRESH_TIME = 3600;
    /// Names of the saved tables for the ranking types 1 to 5.
    static constexpr std::array<std::string_view, 5> tableName = {
        "monster_rank_data", "task_rank_data", "handbook_rank_data", "level_rank_data", "plunder_rank_data"};

    /// Loads the last known ranks from the device, then requests the new ones from the server.
    static void InitDataFromServer();
    static void LoadLastRankData(std::string_view table, Type type);
    static void LoadMySelfLastRankData();

    /// Requests all rankings except the arena's, and starts the timer for the next request.
    static void RequestAllRankData();
    static void RequestRankData(Type type);
    static void GetRankData(const GameProto::Rank_response& response);
    static std::shared_ptr<LeaderboardData> ConvertServerData(const GameProto::Rank_info& info, int realRanking,
                                                              int displayRanking, Type type);
    static void UpdateLastRankData(Type type, int userId, int rank);

    /// Stores a new ranking of the arena, in which ranks begin at 0.
    static void GetRankChange(Type type, const GameProto::Rank_response& response);
    static void GetPlunderRankData(int flow, const Reply& reply, bool isSucceed);

    static std::string GetCountDownTime();
    /// Returns the player's own rank, `INIT_RANK` if the player is not ranked, or 0 before the first reply.
    static int GetCurrentRank(Type type);

    static std::map<Type, Ranking>& RankDic();
    static std::map<Type, std::shared_ptr<LeaderboardData>>& MyRankData();
    static std::map<Type, std::vector<LastRankData>>& LastRankValueDic();
    static std::map<Type, LastRankData>& LastMyRankValueDic();
    static std::map<Type, bool>& InitFinish();  ///< true if a reply has arrived since the login
    static int RefreshTimer() { return refreshTimer; }

    static constinit inline Event<void(GameProto::RANK_TYPE)> Event_RefreshRank;

private:
    static inline auto& refreshTimer = PlayerState<OwnedTimer>();
};
