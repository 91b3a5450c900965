#pragma once

#include <memory>
#include <vector>

#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "engine/base/event.h"
#include "features/activities/check_in/check_in_records.h"

namespace GameProto {
class Map_object_data;
class Response_get_check_activity;
}  // namespace GameProto

/// The daily check-in: seven days with a piggy bank for new players, then a calendar with stage rewards. A new day
/// begins at 00:00 UTC. The windows send the claims; this model applies them after the server has confirmed them.
class CheckActivityModel {
public:
    using RewardStatus = CheckRewardStatus;
    using Rewards = std::vector<CommonRewardData>;
    template <class Record>
    using List = std::vector<std::shared_ptr<Record>>;

    static constinit inline Event<void()> Event_LoadGameDataOver;
    static constinit inline Event<void()> Event_CheckableRewardCountChanged;

    static inline auto& NoviceList = PlayerState<List<NoviceWelfareGameData>>();
    /// The cells of the calendar, whose weeks begin on Monday: one null for each weekday before the first day, then the
    /// days.
    static inline auto& DailyCheckList = PlayerState<List<DailyCheckGameData>>();
    static inline auto& CheckStageList = PlayerState<List<CheckStageGameData>>();
    static constinit inline OwnedTimer RefreshTimer;  ///< runs until the next day begins

    static void Requset_CheckActivityData();
    static void InitializeGameData(const GameProto::Response_get_check_activity& response);
    static void RefreshCheckStageData(const GameProto::Response_get_check_activity& response);
    static void Forget();

    static constexpr int kWelfareLevel = 10;
    /// Opens the window with the new player's gifts as soon as the player is not busy, if today's gift is still
    /// unclaimed. If the game is closed before that, the window opens after the next start.
    static void OfferNoviceWelfare();

    // --- claims: call the first three functions after the server has confirmed one; they ignore unknown indices
    static void DailyCheck(const Rewards& rewards, int index, bool isSupplement);
    static void ReceiveCheckStageReward(const Rewards& rewards, int index);
    /// Gives the player the rewards of these days. `diamond` is the new number of gems in the piggy bank, which the
    /// player gets together with the last day's reward.
    static void ReceiveNoviceWelfare(const std::vector<unsigned>& days, int vipScore, int diamond,
                                     const GameProto::Map_object_data& floating);
    /// Builds the trophy ball that must be sent with a claim of these rewards.
    static GameProto::Map_object_data BuildMapObjectData(const Rewards& rewards);

    static int CheckableRewardCount();
    static bool IsNovice();
    static int CurrentCheckIndex();  ///< index of today among the novice or calendar days; may be out of range
    static int NoviceBank();
    static int SupplementCount();  ///< how often the player may still make up a missed day
    static int CumulativeCheckDays();

    // These return null if there is no such day.
    static NoviceWelfareGameData* NoviceDay(int index);
    static DailyCheckGameData* CalendarDay(int index);

    static std::vector<unsigned> GetNoviceCanReceiveIndex();
    static bool NoviceLastDay();
    static bool JudgeCanReceiveNoviceWelfare();
    static bool JudgeCanCheck();
    static bool JudgeCanSupplement() { return SupplementCount() > 0; }
    static bool JudgeHaveSupplementDay();
    static int GetSupplementDay();
    static int GetCurrentCheckItemIndex();  ///< index of today in `DailyCheckList`

private:
    static void EventPlayerVIPLevelChanged(int) { Requset_CheckActivityData(); }
    static void ChangeCumulativeCheckDays();
    static void RefreshCheckableRewardCount();
};
