#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/event.h"

namespace GameProto {
class Plunder_rank;
class Plunder_rank_response;
class Plunder_response;
}  // namespace GameProto

/// The arena: its weekly season, its ranking, and challenges of ranked players. The server owns all of it, so
/// everything is asked for again after each login.
class PlunderArenaUIModel {
public:
    static constexpr int REREQUEST_SEASON_TIME = 10, RANK_REFRESH_TIME = 60;  ///< seconds

    static constinit Event<void(bool)> Event_PlunderStatusChange;  ///< whether the season is open
    static constinit Event<void()> Event_RandDataChange;           ///< `LeaderboardModel` has a new ranking

    /// Asks for the season, and from then on whenever it changes.
    static void InitDataFormServer();
    static void Forget();
    static const GameProto::Plunder_rank* Week();  ///< null until the server has told it
    static bool IsWeekOpen();
    static float WeekTime();  ///< seconds until the season ends or begins

    /// Asks for the ranking now, unless it has the player's present trophies.
    static void RefreshRanking();

    /// After a load: tells the player that his next challenge is free, if the game ended during one that he had paid.
    static void CheckForCutOffChallenge();
    /// Takes `PLUNDER_COST_COUNT` from the tables; 0 if the last challenge was cut off.
    static void ReadPrice();
    /// Challenges this player, if need be after asking about the shield.
    static void PlunderBattleStart(int id);
    static void StartPlunder(int id);
    static void EnterPlunderinProgress(const GameProto::Plunder_response& data);
    /// The challenge has a result.
    static void EndChallenge();

    static constinit int PLUNDER_COST_COUNT;  ///< gems for a challenge
    static constinit std::shared_ptr<GameProto::Plunder_rank_response> plunderRankAllData;

private:
    static void TakeSeason(const GameProto::Plunder_rank_response& season);
    static void AwaitSeasonChange(std::int64_t second);
    static void OnSeasonTimer();
    static void RequestRanking();
    static void AwaitRankingRefresh();

    static constinit int weeklyArenaTimer, refreshTimer;
};
