#pragma once

#include <cstdint>
#include <memory>

#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "engine/base/event.h"

namespace GameProto {
class Plunder_rank;
class Plunder_rank_response;
class Plunder_response;
}  // namespace GameProto

/// The arena: its weekly season, its ranking, and the challenges. The client loads the season and the ranking from the
/// server after each login.
class PlunderArenaUIModel {
public:
    static constexpr int REREQUEST_SEASON_TIME = 10, RANK_REFRESH_TIME = 60;  ///< seconds

    /// Raised when the season has been loaded; the value is true if the season is open.
    static constinit Event<void(bool)> Event_PlunderStatusChange;
    static constinit Event<void()> Event_RandDataChange;  ///< raised when `LeaderboardModel` has a new ranking

    /// Loads the season from the server now, and again whenever it begins or ends.
    static void InitDataFormServer();
    static const GameProto::Plunder_rank* Week();  ///< the weekly season; null until it has been loaded
    static bool IsWeekOpen();
    static float WeekTime();  ///< seconds until the season ends or begins

    /// Loads the ranking again if it does not show the player's current trophies.
    static void RefreshRanking();

    /// If a paid challenge was interrupted, tells the player that the next one is free. Call this after loading the
    /// game's data.
    static void CheckForCutOffChallenge();
    /// Sets `PLUNDER_COST_COUNT` from the tables, or to 0 if the last challenge was interrupted.
    static void ReadPrice();
    /// Challenges the player with this id. If the challenger has a shield, asks first whether to give it up.
    static void PlunderBattleStart(int id);
    static void StartPlunder(int id);
    static void EnterPlunderinProgress(const GameProto::Plunder_response& data);
    /// Call this when the result of a challenge has been saved. Otherwise, the next challenge is free.
    static void EndChallenge();

    static constinit int PLUNDER_COST_COUNT;  ///< price of a challenge in gems
    static inline auto& plunderRankAllData = PlayerState<std::shared_ptr<GameProto::Plunder_rank_response>>();

private:
    static void TakeSeason(const GameProto::Plunder_rank_response& season);
    static void AwaitSeasonChange(std::int64_t second);
    static void OnSeasonTimer();
    static void RequestRanking();
    static void AwaitRankingRefresh();

    static inline auto& weeklyArenaTimer = PlayerState<OwnedTimer>();
    static inline auto& refreshTimer = PlayerState<OwnedTimer>();
};
