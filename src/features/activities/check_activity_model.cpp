/*
 * Holds the sign-in rewards: the gifts for a new player's first days, the calendar that follows
 * them, and the stages for the total number of days. `InitializeGameData` fills the lists from the
 * server's answer, with either the first days or the calendar. The methods for confirmed claims
 * then change single entries and finish with `RefreshCheckableRewardCount`, which raises its event
 * only if the number differs. The numbers are kept together in `state`, while a saved record
 * remembers across restarts that the gift window is still due.
 */
#include "features/activities/check_activity_model.h"

#include "config/rows/map_rows.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_record.h"
#include "core/player/player_state.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "features/activities/activity_goods.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/notices/news.h"
#include "ui/windows/ui_mgr.h"

using namespace GameProto;
using CheckIn = CheckActivityModel;
using enum CheckRewardStatus;

namespace {

constexpr int kSecondsOfDay = 86'400, kSaturday = 6, kSunday = 7;

struct State {
    // Diamonds saved up over the first days; 0 again once the last day has paid them out.
    int noviceBank = 0;
    int supplementCount = 0;
    int cumulativeCheckDays = 0;
    bool isNovice = false;
    // Today's index, counted from 0 in the server's list of rewards, so without the calendar's
    // empty slots.
    int currentCheckIndex = 0;
    int checkableRewardCount = 0;
    // Number of null entries at the front of `DailyCheckList`, which move the first day to the
    // column of its weekday.
    int emptySlots = 0;
};
auto& state = PlayerState<State>();

// Returns null both for an index outside the list and for an empty slot, so callers need only one
// check. The list keeps ownership, so don't hold the pointer across a reload.
template <class Record>
Record* At(const CheckIn::List<Record>& list, int index) {
    return index >= 0 && index < std::ssize(list) ? list[static_cast<std::size_t>(index)].get() : nullptr;
}

/// Returns today's index in a list of `days` days. `end` is the server time in seconds when the last day ends.
int TodayAmong(int days, std::uint64_t end) {
    // With 7 days and 200,000 seconds left, 200,000 / 86,400 gives 2 whole days after today, so
    // the index is 6 - 2 = 4. Just after the end, the negative difference still truncates to 0,
    // which keeps the last index.
    return days - 1 - (static_cast<int>(end) - TimerMgr::GetSeconds()) / kSecondsOfDay;
}

void LoadNovice(const Novice_welfare_data& welfare, int bank) {
    // The answer is dropped as a whole here, so the lists and `state` stay as they were.
    if (TimerMgr::GetSeconds() >= static_cast<int>(welfare.timestamp())) {
        return Debug::LogError("超过了新手的七天，服务器还下发新手奖励，错误");
    }
    CheckIn::NoviceList.clear();
    state.isNovice = true;
    state.noviceBank = bank;
    state.currentCheckIndex = TodayAmong(welfare.reward_list_size(), welfare.timestamp());
    if (welfare.bank_list_size() < welfare.reward_list_size()) Debug::LogError("a novice day has no entry in the bank");
    for (int index = 0; index < welfare.reward_list_size(); ++index) {
        const Sign_in_common_data& record = welfare.reward_list(index);
        NoviceWelfareGameData day{.index = index};
        // If the bank's list is shorter, the day is still added, but its score and diamonds keep
        // their defaults.
        if (index < welfare.bank_list_size()) {
            day.vipScore = static_cast<int>(welfare.bank_list(index).vip_score());
            day.diamond = static_cast<int>(welfare.bank_list(index).diamond());
        }
        // A day holds a single reward, the last one in the record. The check is needed because an
        // empty list has no last element.
        if (record.reward_size() > 0) day.reward = CommonRewardData(*record.reward().rbegin());
        // Earlier days that were missed stay claimable as well. The received flag must be tested
        // afterwards, because it overrides this status.
        if (index <= state.currentCheckIndex) day.status = CanReceive;
        if (record.receive_flag()) day.status = Received;
        CheckIn::NoviceList.push_back(std::make_shared<NoviceWelfareGameData>(day));
    }
}

void LoadCalendar(const Daily_check_data& calendar) {
    // the first seven days are over: unclaimed rewards have expired, and must not keep the red dot visible
    CheckIn::NoviceList.clear();
    state.isNovice = false;
    state.supplementCount = static_cast<int>(calendar.supplement_count());
    // The weekday of the first reward, with Monday as 1. A first day on a Wednesday gives 3, so
    // two empty slots come before it. The clamp keeps a value outside the week from producing a
    // negative number of slots.
    int weekday = std::clamp(static_cast<int>(calendar.day_of_week()), 1, kSunday);
    state.emptySlots = weekday - 1;
    CheckIn::DailyCheckList.assign(static_cast<std::size_t>(state.emptySlots), nullptr);
    // The weekday wraps around after Sunday: 6 % 7 + 1 = 7, then 7 % 7 + 1 = 1.
    for (int index = 0; index < calendar.reward_list_size(); ++index, weekday = weekday % kSunday + 1) {
        const Sign_in_common_data& record = calendar.reward_list(index);
        CheckIn::DailyCheckList.push_back(
            std::make_shared<DailyCheckGameData>(DailyCheckGameData{.index = index,
                                                                    .isReceived = record.receive_flag(),
                                                                    .rewardList = ActivityGoods::From(record.reward()),
                                                                    .isWeekendDay = weekday >= kSaturday}));
    }
    state.currentCheckIndex = TodayAmong(calendar.reward_list_size(), calendar.timestamp());
}

const DailyCheckGameData* FirstMissedDay() {
    // The list is in order of days, so this finds the earliest missed one. Today does not count as
    // missed, and the empty slots are skipped.
    const auto found = std::ranges::find_if(CheckIn::DailyCheckList, [](const auto& day) {
        return day && day->index < state.currentCheckIndex && !day->isReceived;
    });
    return found == CheckIn::DailyCheckList.end() ? nullptr : found->get();
}

/// True while the window with the new player's gifts still has to be shown.
constexpr PlayerRecord<bool> kWelfareToShow("NoviceWelfareToShow");

void ShowNoviceWelfare() {
    // if a reload has taken the player back below this level, open the window later
    if (PlayerModel::Data().Level() < CheckIn::kWelfareLevel) return;
    // From here on the window has had its one chance: if today's gift is already taken, it will
    // not be offered again. The return above keeps the record, so the next load tries again.
    kWelfareToShow.Delete();
    if (CheckIn::IsNovice() && CheckIn::JudgeCanReceiveNoviceWelfare()) UIMgr::ShowUI("NoviceWelfareUI");
}

}  // namespace

// --- loading

void CheckActivityModel::Requset_CheckActivityData() {
    // Removing the handler first keeps it registered only once, however often the data is
    // requested.
    PlayerModel::Data().Event_VIPLevelChange.Remove(&EventPlayerVIPLevelChanged);
    PlayerModel::Data().Event_VIPLevelChange.Add(&EventPlayerVIPLevelChanged);
    Ask<Response_get_check_activity>(CmdProto::ActivityCmdGetSigInData, [](const auto& answer) {
        if (answer) InitializeGameData(*answer);
    });
}

void CheckActivityModel::InitializeGameData(const Response_get_check_activity& response) {
    RefreshTimer = OpenOneTimerUntil(EndOfUtcDaySecond());
    // If the answer contains both parts, the new player's gifts win and the calendar is not
    // loaded.
    if (response.has_novice_welfare()) {
        LoadNovice(response.novice_welfare(), static_cast<int>(response.novice_bank()));
    } else if (response.has_daily_check()) {
        LoadCalendar(response.daily_check());
    }
    // Without this check, an answer that has no stages would clear the ones already loaded.
    if (response.has_daily_check_stage()) RefreshCheckStageData(response);
    // Still needed after `RefreshCheckStageData`, because that call is skipped when the answer has
    // no stages.
    RefreshCheckableRewardCount();
    Event_LoadGameDataOver();
    // Asked only now, because `ShowNoviceWelfare` needs the days that have just been loaded.
    if (kWelfareToShow.Load()) TellWhenFree(&ShowNoviceWelfare);
}

void CheckActivityModel::RefreshCheckStageData(const Response_get_check_activity& response) {
    CheckStageList.clear();
    if (!response.has_daily_check_stage()) return;
    state.cumulativeCheckDays = static_cast<int>(response.daily_check_stage().grand_total());
    for (const Sign_in_common_data& record : response.daily_check_stage().reward_list()) {
        const auto stage = std::make_shared<CheckStageGameData>(record, static_cast<int>(CheckStageList.size()));
        // A stage beyond the present total keeps its initial status until
        // `ChangeCumulativeCheckDays` reaches it.
        if (state.cumulativeCheckDays >= stage->Day()) stage->SetStatus(record.receive_flag() ? Received : CanReceive);
        CheckStageList.push_back(stage);
    }
    RefreshCheckableRewardCount();
}

void CheckActivityModel::Forget() {
    PlayerModel::Data().Event_VIPLevelChange.Remove(&EventPlayerVIPLevelChanged);
}

void CheckActivityModel::OfferNoviceWelfare() {
    // Saved before waiting, so that the window still appears after a restart if the game closes
    // first.
    kWelfareToShow.Save(true);
    TellWhenFree(&ShowNoviceWelfare);
}
static const Listener welfare{PlayerData::Event_LevelReached, [](int level) {
                                  if (level == CheckActivityModel::kWelfareLevel)
                                      CheckActivityModel::OfferNoviceWelfare();
                              }};

// --- confirmed claims

void CheckActivityModel::DailyCheck(const Rewards& rewards, int index, bool isSupplement) {
    DailyCheckGameData* day = CalendarDay(index);
    if (!day) return;
    day->isReceived = true;
    // Must come before the recount, because the additional day may open a stage that has to be
    // counted.
    ChangeCumulativeCheckDays();
    if (isSupplement) --state.supplementCount;
    RefreshCheckableRewardCount();
    ActivityGoods::Grant(rewards, TrophyBallMgr::MiddleOfView());
}

void CheckActivityModel::ChangeCumulativeCheckDays() {
    ++state.cumulativeCheckDays;
    for (const auto& stage : CheckStageList) {
        // Only stages that are still closed change, so a received one cannot become claimable
        // again. When the total goes from 6 to 7, a stage for day 7 opens.
        if (stage->Status() == CannotReceive && stage->Day() <= state.cumulativeCheckDays) stage->SetStatus(CanReceive);
    }
}

void CheckActivityModel::ReceiveCheckStageReward(const Rewards& rewards, int index) {
    CheckStageGameData* stage = At(CheckStageList, index);
    if (!stage) return;
    stage->SetStatus(Received);
    RefreshCheckableRewardCount();
    ActivityGoods::Grant(rewards, TrophyBallMgr::MiddleOfView());
}

void CheckActivityModel::ReceiveNoviceWelfare(const std::vector<unsigned>& days, int vipScore, int diamond,
                                              const Map_object_data& floating) {
    if (floating.include_objects_size() > 0) {
        const auto ball = DataConvert::ToMapObjectGameData(floating, 0, 0);
        ball->id = DataConvert::CalculateTrophyBallID(floating);
        TrophyBallMgr::SendHome(ball);
    }
    PlayerModel::ChangePlayerData(PlayerDataType::VIPScore, vipScore);
    for (const unsigned index : days) {
        if (NoviceWelfareGameData* day = NoviceDay(static_cast<int>(index))) day->status = Received;
    }
    // The bank pays out with the last day: in a list of seven, that is index 6, so a claim for
    // days 5 and 6 pays out and one for day 5 alone does not.
    const bool paysOut = std::ranges::count(days, NoviceList.size() - 1) > 0;
    if (paysOut) PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, diamond);
    // Unless the last day is claimed, `diamond` is the bank's new balance and no gems change
    // hands.
    state.noviceBank = paysOut ? 0 : diamond;
    RefreshCheckableRewardCount();
}

Map_object_data CheckActivityModel::BuildMapObjectData(const Rewards& rewards) {
    return DataConvert::GetMapObjectData(ComUtil::ObjectsOf(rewards));
}

void CheckActivityModel::RefreshCheckableRewardCount() {
    const auto stages = std::ranges::count(CheckStageList, CanReceive, &CheckStageGameData::Status);
    // Missed calendar days are left out: one open stage and an unclaimed today give 2, however
    // many days could still be made up.
    const int count = static_cast<int>(std::ssize(GetNoviceCanReceiveIndex()) + stages) + (JudgeCanCheck() ? 1 : 0);
    // `exchange` stores the new count before the event is raised, so listeners already read the
    // new value.
    if (std::exchange(state.checkableRewardCount, count) != count) Event_CheckableRewardCountChanged();
}

// --- questions

int CheckActivityModel::CheckableRewardCount() {
    return state.checkableRewardCount;
}
bool CheckActivityModel::IsNovice() {
    return state.isNovice;
}
int CheckActivityModel::CurrentCheckIndex() {
    return state.currentCheckIndex;
}
int CheckActivityModel::NoviceBank() {
    return state.noviceBank;
}
int CheckActivityModel::SupplementCount() {
    return state.supplementCount;
}
int CheckActivityModel::CumulativeCheckDays() {
    return state.cumulativeCheckDays;
}

NoviceWelfareGameData* CheckActivityModel::NoviceDay(int index) {
    return At(NoviceList, index);
}

DailyCheckGameData* CheckActivityModel::CalendarDay(int index) {
    // `index` does not include the empty slots: with two of them, day 0 is entry 2 of the list.
    return At(DailyCheckList, state.emptySlots + index);
}

std::vector<unsigned> CheckActivityModel::GetNoviceCanReceiveIndex() {
    std::vector<unsigned> indices;
    for (const auto& day : NoviceList) {
        // Covers earlier unclaimed days too, whereas `JudgeCanReceiveNoviceWelfare` asks only
        // about today.
        if (day->status == CanReceive) indices.push_back(static_cast<unsigned>(day->index));
    }
    return indices;
}

bool CheckActivityModel::NoviceLastDay() {
    return !NoviceList.empty() && state.currentCheckIndex == NoviceList.back()->index;
}

bool CheckActivityModel::JudgeCanReceiveNoviceWelfare() {
    const NoviceWelfareGameData* today = NoviceDay(state.currentCheckIndex);
    return today && today->status == CanReceive;
}

bool CheckActivityModel::JudgeCanCheck() {
    // Null while no calendar is loaded, so the answer is then false.
    const DailyCheckGameData* today = CalendarDay(state.currentCheckIndex);
    return today && !today->isReceived;
}

bool CheckActivityModel::JudgeHaveSupplementDay() {
    return FirstMissedDay() != nullptr;
}

int CheckActivityModel::GetSupplementDay() {
    // 0 can mean the first day or no missed day at all, so ask `JudgeHaveSupplementDay` first.
    return JudgeHaveSupplementDay() ? FirstMissedDay()->index : 0;
}

int CheckActivityModel::GetCurrentCheckItemIndex() {
    // The position in `DailyCheckList`, empty slots included: with two slots and today's index 4
    // it is 6.
    return state.emptySlots + state.currentCheckIndex;
}
