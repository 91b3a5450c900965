#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/event.h"

namespace GameProto {
class Plunder_rank;
class Plunder_rank_response;
class Plunder_response;
}  // namespace GameProto

/// The arena: its weekly season, its ranking, and challenges of ranked players. The server owns all this data, so the
/// client asks for it after each login.
class PlunderArenaUIModel {
public:
    static constexpr int REREQUEST_SEASON_TIME = 10, RANK_REFRESH_TIME = 60;  ///< seconds

    static constinit Event<void(bool)> Event_PlunderStatusChange;  ///< raised with true if the season is open
    static constinit Event<void()> Event_RandDataChange;           ///< raised when `LeaderboardModel` has a new ranking

    /// Asks for the season now, and again whenever it changes.
    static void InitDataFormServer();
    static void Forget();
    static const GameProto::Plunder_rank* Week();  ///< null until the server has sent it
    static bool IsWeekOpen();
    static float WeekTime();  ///< seconds until the season ends or begins

    /// Asks for the ranking, unless the loaded one already shows the player's current trophies.
    static void RefreshRanking();

    /// If the game ended during a paid challenge, tells the player that the next challenge is free. Call this after a
    /// load.
    static void CheckForCutOffChallenge();
    /// Sets `PLUNDER_COST_COUNT` from the tables, or to 0 if the last challenge was interrupted.
    static void ReadPrice();
    /// Challenges this player. If the player's own shield would break, asks first.
    static void PlunderBattleStart(int id);
    static void StartPlunder(int id);
    static void EnterPlunderinProgress(const GameProto::Plunder_response& data);
    /// Call this when the report of the challenge has been saved: its result can no longer be lost, so the next
    /// challenge costs gems again.
    static void EndChallenge();

    static constinit int PLUNDER_COST_COUNT;  ///< price of a challenge in gems
    static constinit std::shared_ptr<GameProto::Plunder_rank_response> plunderRankAllData;

private:
    static void TakeSeason(const GameProto::Plunder_rank_response& season);
    static void AwaitSeasonChange(std::int64_t second);
    static void OnSeasonTimer();
    static void RequestRanking();
    static void AwaitRankingRefresh();

    static constinit int weeklyArenaTimer, refreshTimer;
};
