#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "features/activities/check_in/check_in_records.h"

namespace GameProto {
class Map_object_data;
class Response_get_check_activity;
}  // namespace GameProto

/// The daily presents: a new player's seven days with their piggy bank, then the calendar with its stages. The server
/// keeps all of it; the day turns at 00:00 UTC. The windows send the claims, and the model applies what was confirmed.
class CheckActivityModel {
public:
    using RewardStatus = CheckRewardStatus;
    using Rewards = std::vector<CommonRewardData>;
    template <class Record>
    using List = std::vector<std::shared_ptr<Record>>;

    static constinit inline Event<void()> Event_LoadGameDataOver;
    static constinit inline Event<void()> Event_CheckableRewardCountChanged;

    static constinit inline List<NoviceWelfareGameData> NoviceList;
    /// The list begins with nulls, so that the first day stands under its weekday in a week that begins on Monday.
    static constinit inline List<DailyCheckGameData> DailyCheckList;
    static constinit inline List<CheckStageGameData> CheckStageList;
    static constinit inline int RefreshTimer = -1;  ///< runs until the next day

    static void Requset_CheckActivityData();
    static void InitializeGameData(const GameProto::Response_get_check_activity& response);
    static void RefreshCheckStageData(const GameProto::Response_get_check_activity& response);
    static void Forget();

    static constexpr int kWelfareLevel = 10;
    /// Shows the newcomers' gifts once, as soon as he is free for them, be it at a later start of the game.
    static void OfferNoviceWelfare();

    // --- confirmed claims; an index that the model does not hold is ignored
    static void DailyCheck(const Rewards& rewards, int index, bool isSupplement);
    static void ReceiveCheckStageReward(const Rewards& rewards, int index);
    /// `diamond` is what the bank holds now; the last day pays it out.
    static void ReceiveNoviceWelfare(const std::vector<unsigned>& days, int vipScore, int diamond,
                                     const GameProto::Map_object_data& floating);
    /// The ball that a claim announces.
    static GameProto::Map_object_data BuildMapObjectData(const Rewards& rewards);

    static int CheckableRewardCount();
    static bool IsNovice();
    static int CurrentCheckIndex();  ///< today, among the novice days or in the calendar; may lie outside
    static int NoviceBank();
    static int SupplementCount();  ///< missed days that may still be made up
    static int CumulativeCheckDays();

    // Null where there is none.
    static NoviceWelfareGameData* NoviceDay(int index);
    static DailyCheckGameData* CalendarDay(int index);

    static std::vector<unsigned> GetNoviceCanReceiveIndex();
    static bool NoviceLastDay();
    static bool JudgeCanReceiveNoviceWelfare();
    static bool JudgeCanCheck();
    static bool JudgeCanSupplement() { return SupplementCount() > 0; }
    static bool JudgeHaveSupplementDay();
    static int GetSupplementDay();
    static int GetCurrentCheckItemIndex();  ///< today's place in `DailyCheckList`

private:
    static void EventPlayerVIPLevelChanged(int) { Requset_CheckActivityData(); }
    static void ChangeCumulativeCheckDays();
    static void RefreshCheckableRewardCount();
};
