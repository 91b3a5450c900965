/*
 * Loads the festivals from the server in two steps and follows them from announcement to farewell.
 * `RequestMajorDestivalsBaseData` asks for the schedule, and `RequestBaseCallBack` then either
 * joins a running festival or sets a timer for a coming one. Joining leads to `AskForData`, whose
 * answer is handed to the festival's own model. The timers of the records start the next load when
 * a festival begins or ends. `CurrentStatus` holds the current step, `loads` marks the newest
 * load, and `kEarlyDeeds` takes the player's actions in the meantime.
 */
#include "features/festival/monthly_activity_model.h"

#include <optional>

#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/festival/exchange/exchange_activity_model.h"
#include "features/festival/festival_prizes.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/merge_activity/monster_merge_activity_model.h"
#include "features/festival/month_activity_over_ui.h"
#include "features/festival/monthly_activity_base_data.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "net/requests/waiting_requests.h"
#include "net/unanswered/early_deeds.h"
#include "protocol/messages.h"
#include "ui/notices/news.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/close_windows.h"
#include "ui/windows/ui_mgr.h"

using Monthly = MonthlyActivityModel;
using Type = MonthlyActivityType;

namespace {

constinit Type monthlyActivityType = Type::MaojorFestival;  ///< kind of festival in the latest schedule
/// True if a festival has begun or ended during play. The player is then invited to the next festival whose data
/// arrives on the home map.
auto& waitTimeOver = PlayerState<bool>();
/// True if the player is to be invited when the data that is being loaded arrives.
auto& invitesOnArrival = PlayerState<bool>();
// Remembered separately because `SayFarewell` can run later, when the records have already been
// cleared.
constinit Type lastEnded = Type::MaojorFestival;
constinit int loads = 0;  ///< counts the loads of festival data, so that answers to earlier loads can be ignored

// Text ids for the farewell window. A type without an entry gets empty texts.
struct Farewell {
    Type type;
    int title, content;
};
constexpr Farewell kFarewells[] = {{Type::MaojorFestival, 31200044, 31200045},
                                   {Type::Exchange, 31700015, 31700016},
                                   {Type::Task, 31800012, 31800013},
                                   {Type::HappyForward, 34806001, 34806002}};

/// The windows to close when a festival ends.
constexpr std::string_view kWindows[] = {"InGameMajorFestivalsAccouncementUI",
                                         "MajorFestivalsEntranceUI",
                                         "MajorFestivalsLotteryUI",
                                         "MajorFestivalGloryRewardUI",
                                         "MajorFestivalActivateGloryUI",
                                         "MajorFestivalsLevelUpUI",
                                         "MajorFestivalPopUpsUI",
                                         "MergeMonsterActivityUI",
                                         "ExchangeActivityUI",
                                         "ExchangeActivityRewardUI",
                                         "HappyForwardUI",
                                         "HappyForwardRuleUI",
                                         "HappyForwardShopUI",
                                         "ExchangePrizeUI",
                                         "PrizeDrawUI",
                                         "PrizeDetailUI",
                                         "PersonalPrizeDetailUI"};

std::string NameOf(Type type) {
    return boost::describe::enum_to_string(type, "?");
}

// The record enters the dictionary before `Init`, which reports a state change and would log an
// error for an unlisted type.
Monthly::Record FindOrMake(Type type) {
    if (const auto known = Monthly::Find(type)) return known;
    const auto record = Monthly::allMonthActivityDic()[type] = std::make_shared<MonthlyActivityBaseData>();
    record->Init(type);
    return record;
}

void InitAll() {
    // Loops over a copy of the dictionary, because `Init` notifies listeners, and they may change
    // the original. The copied pointers also keep the records alive meanwhile.
    for (const auto records = Monthly::allMonthActivityDic(); const auto& [type, record] : records) record->Init(type);
}

void RefreshBoard() {
    if (MapMgr::IsInPlay()) MapMgr::RefreshAllActivityItem();
}

// Needs a record for `type`, which the caller makes beforehand. Some settings come with the
// schedule and not with this reply, so they are taken from the record and put into the reply,
// which is passed by value for that reason.
void HandToModel(MonthlyActivityType type, GameProto::Response_large_festival_event_data reply) {
    const Monthly::Record record = Monthly::Find(type);
    auto& data = *reply.mutable_data();
    switch (type) {
        case Type::MaojorFestival:
            return MajorFestivalsModel::RequestCallBack(reply);
        case Type::Exchange:
            *data.mutable_exchange()->mutable_task_reward_config() = record->exchange.task_reward_config();
            *data.mutable_exchange()->mutable_score_reward_config() = record->exchange.score_reward_config();
            return ExchangeActivityModel::IntializeGameData(data);
        // The egg and the reward id come from the schedule;
        // `MonsterMergeActivityModel::RequestCallBack` reads both from the reply.
        case Type::Task:
            *data.mutable_merge()->mutable_rand_item() = record->merge.rand_item();
            data.mutable_merge()->set_reward_id(record->merge.reward_id());
            return MonsterMergeActivityModel::RequestCallBack(reply);
        case Type::HappyForward:
            // Score and tickets are set before the load call, so that it finds the new values.
            HappyForwardModel::totalScore = static_cast<int>(data.score());
            record->happiness = data.happiness();
            HappyForwardModel::lotteryCoin = static_cast<int>(data.lottery_ticket_count());
            return HappyForwardModel::LoadDataFromServer(record);
        case Type::MD:
            return;
    }
}

bool IsLoading() {
    return Monthly::CurrentStatus == InteractingStatus::RequestingOpenData ||
           Monthly::CurrentStatus == InteractingStatus::RequestingBaseData;
}

/// Opens the invitation, or postpones it while the festival's data is being loaded.
void Invite() {
    // Time may have passed since this was queued, so the state is checked again. During a load
    // `InviteOnEntry` sets `invitesOnArrival`; with no festival open it does nothing more, so the
    // two functions don't call each other endlessly.
    if (IsLoading() || !Monthly::HaveActivityIsOpen()) return Monthly::InviteOnEntry();
    if (!Monthly::GetState(Type::HappyForward)) UIMgr::ShowUI("InGameMajorFestivalsAccouncementUI");
}

// Leaves the end time alone: `OpenTimer` sets it from the second answer, and `Await` sets it for
// one type.
void Fill(MonthlyActivityBaseData& record, const GameProto::Festival_Data& festival) {
    record.startTimeStamp = static_cast<std::int64_t>(festival.start_time());
    record.openLevel = static_cast<int>(festival.level());
    record.exchange = festival.exchange();
    record.merge = festival.merge();
    record.md = festival.md();
    record.happiness = festival.happiness();
}

// Sends a kept action to the model that would have counted it at once.
void CountDeed(const EarlyDeeds::Deed& deed) {
    switch (static_cast<FestivalDeed>(deed.kind)) {
        case FestivalDeed::CreatureCame:
            return MonsterMergeActivityModel::CompleteTask(deed.id, deed.count);
        case FestivalDeed::CreatureMerged:
            return MonsterMergeActivityModel::GiveLateEggs(deed.id, deed.count);
        case FestivalDeed::Merged:
            return ExchangeActivityModel::CatchUpWithMerges(deed.count);
        case FestivalDeed::FoundTickets:
            return MajorFestivalsLotteryModel::TakeLateTickets(deed.count);
    }
    // Kinds not handled above are values of `HappyForwardActionEnum`. The numbers of the two enums
    // must therefore stay distinct, or an action would reach the wrong model.
    HappyForwardModel::AdjustTask(static_cast<HappyForwardActionEnum>(deed.kind), deed.id, deed.count);
}

// A load calls `Await` before its first question and `CountKept` when it ends. A new way to end a
// load needs that second call too, or the actions stay uncounted.
const EarlyDeeds kEarlyDeeds("FestivalDeeds", &CountDeed);

// Declared early because `RequestCallBack` and `AskForData` call each other.
void AskForData(const GameProto::Festival_Data& festival);

/// True if the server's answer may lack the player's latest actions.
bool IsOutOfDate() {
    // The outer range excludes its two ends, while the range taken out of it includes them. The
    // two questions of a load are also left out, so they don't delay an answer.
    const auto isAboutFestival = [](int cmd) {
        const bool isAboutSevenDays =
            cmd >= CmdProto::FestivalGetTaskActivityEventData && cmd <= CmdProto::FestivalGetTaskActivityRewardResponse;
        return cmd > CmdProto::FestivalCmdBegin && cmd < CmdProto::FestivalCmdEnd && !isAboutSevenDays &&
               cmd != CmdProto::FestivalGetOpenData && cmd != CmdProto::FestivalGetEventData;
    };
    return IsAnyRequestWaiting(isAboutFestival) || ExchangeActivityModel::HasReportedSinceQuestion();
}

void RequestCallBack(const GameProto::Festival_Data& festival,
                     const Answer<GameProto::Response_large_festival_event_data>& answer) {
    // The waiting flags and kept actions stay as they are, ready for the repeated request.
    if (answer.IsLost()) {  // the request is repeated after reconnecting
        Monthly::CurrentStatus = InteractingStatus::RequestBaseDataFailed;
        return;
    }
    // Using such an answer would overwrite newer progress, so the question is put again after a
    // second. The status still says that data is being requested, and the repeat is dropped if
    // another load has begun by then.
    if (answer && IsOutOfDate()) {
        TimerMgr::OpenOneTimerWithSecond(1, [load = loads, festival] {
            if (load == loads) AskForData(festival);
        });
        return;
    }
    // An accepted answer and a refusal both end the wait, for each listed type.
    for (const auto& [type, record] : Monthly::allMonthActivityDic()) record->requesting = false;
    // The wish is used up here even if the answer is a refusal, so it can't trigger an invitation
    // in a later load.
    const bool hasJustEntered = std::exchange(invitesOnArrival, false);
    if (!answer) {
        Monthly::CurrentStatus = InteractingStatus::RequestBaseDataFailed;
        const auto* refusal = answer.Message();
        // Only the "not open" refusal stops the festivals. After other failures a running one goes
        // on with the data it has.
        if (refusal && refusal->status() == GameProto::LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN) InitAll();
        return kEarlyDeeds.CountKept();
    }
    const auto& schedule = answer->data().open_data();
    const auto key = static_cast<Type>(schedule.type());
    // An answer about another type than the schedule named isn't used, since its settings would be
    // mixed with those of the wrong festival.
    if (key != static_cast<Type>(festival.festival_type())) {
        Debug::LogError("请求活动消息头 type:" + NameOf(monthlyActivityType) + "与获取的单个活动消息类型不匹配 type：" +
                        NameOf(key));
        return kEarlyDeeds.CountKept();
    }
    // The order matters: `OpenTime` does nothing without a record, and `HandToModel` reads
    // settings that `Fill` has just stored.
    Fill(*FindOrMake(key), festival);
    Monthly::OpenTime(key, static_cast<std::int64_t>(schedule.end_time()));
    HandToModel(key, *answer);
    // The invitation's button works only on the home map. On other maps, `waitTimeOver` stays true, so that the player
    // is invited after returning.
    if (IsIn(GameState::MainSceneMode) && (std::exchange(waitTimeOver, false) || hasJustEntered)) TellWhenFree(&Invite);
    Monthly::CurrentStatus = InteractingStatus::RequestBaseDataSuccess;
    // Comes after `HandToModel`, because the models replace their counts with the server's, and
    // actions added earlier would be lost.
    kEarlyDeeds.CountKept(static_cast<std::int64_t>(festival.start_time()));
    RefreshBoard();
}

void AskForData(const GameProto::Festival_Data& festival) {
    const LoadQuestions questions;
    Monthly::CurrentStatus = InteractingStatus::RequestingBaseData;
    // The schedule entry is captured by value, as it must outlive the answer it came in.
    Ask<GameProto::Response_large_festival_event_data>(CmdProto::FestivalGetEventData,
                                                       [load = loads, festival](const auto& answer) {
                                                           if (load == loads) RequestCallBack(festival, answer);
                                                       });
}

/// Requests the festivals, and invites the player if one is running.
void AskAndInvite() {
    // Stays set across failed loads, until the data arrives on the home map or `Await` finds that
    // the next festival hasn't begun.
    waitTimeOver = true;
    Monthly::RequestMajorDestivalsBaseData();
}

void MonthlyActivityStart(const std::any& type) {
    // Keeps the button visible while the countdown is over and the data is still on its way.
    if (const auto record = Monthly::Find(std::any_cast<Type>(type))) record->requesting = true;
    AskAndInvite();
}

void MonthlyActivityOver(const std::any& type) {
    Monthly::CloseAllActivityAction(std::any_cast<Type>(type));
    // The next festival may have begun while the device slept.
    TellWhenFree(&AskAndInvite);
}

void Join(const GameProto::Festival_Data& festival) {
    const auto record = FindOrMake(monthlyActivityType);
    // A festival that is already running keeps its old settings until the second answer has been
    // checked.
    if (!record->IsHaveFestivals()) Fill(*record, festival);
    // Below the opening level no data is requested, so the load ends with the schedule. With an
    // opening level of 10, a player at level 9 gets nothing until `Event_LevelChanged` asks again
    // at 10.
    if (PlayerModel::Data().Level() >= record->openLevel) AskForData(festival);
}

void Await(const GameProto::Festival_Data& festival) {
    // The next festival is still to come, so an invitation that was due is dropped.
    waitTimeOver = false;
    const auto record = FindOrMake(monthlyActivityType);
    record->openLevel = static_cast<int>(festival.level());  // `Event_LevelChanged` asks again at this level
    if (PlayerModel::Data().Level() < record->openLevel) return;
    // The timer opens before the state change is announced, so that listeners can already read the
    // countdown.
    record->OpenWaitTimer(static_cast<std::int64_t>(festival.start_time()), MonthlyActivityStart);
    record->SetIsHaveFestivals(false);
    // This type alone gets its end time and action types before it starts.
    if (monthlyActivityType != Type::HappyForward) return;
    HappyForwardModel::happyData = record;
    record->endTimeStamp = static_cast<std::int64_t>(festival.end_time());
    HappyForwardModel::LoadActionType(festival.happiness().config());
}

void SayFarewell() {
    auto* window = UIMgr::ShowUI<MonthActivityOverUI>("MonthActivityOverUI");
    if (!window) return;
    const auto* texts = std::ranges::find(kFarewells, lastEnded, &Farewell::type);
    const bool hasTexts = texts != std::end(kFarewells);
    window->SetEventTemplateOverDetail(hasTexts ? L10NMgr::GetText(texts->title) : "",
                                       hasTexts ? L10NMgr::GetText(texts->content) : "",
                                       [type = lastEnded] { Monthly::Event_ClickActivityOverButton(type); });
}

/// Closes the festival's windows. If its board was open, tells the player that the festival is over and returns true.
bool LeaveScreens(Type type) {
    CloseWindows(kWindows);
    UIBase* board = UIMgr::GetUI("MajorFestivalsSceneUI");
    if (board) CloseWhatCovers(*board);
    Monthly::Event_MonthlyActivityOver(type);
    // Set before `SayFarewell`, which picks its texts by it.
    lastEnded = type;
    if (board) SayFarewell();
    // On false no farewell has been shown yet, and the caller decides whether to show one later.
    return board != nullptr;
}

/// Closes a festival that ended while there was no connection.
void LeaveWhatHasEnded(const GameProto::Get_festival_open_data_response& schedule) {
    const bool isClosed = schedule.status() == GameProto::LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN;
    if (!isClosed && !schedule.has_data()) return;  // the server had a problem, so the festival may still run
    const bool isOpen = !isClosed && schedule.data().status();
    // The running type is noted before `InitAll` clears the flags.
    std::optional<Type> before;
    for (const auto& [type, record] : Monthly::allMonthActivityDic()) {
        if (record->IsHaveFestivals()) before = type;
    }
    // The same festival is still open, so its records and windows stay. If none was running,
    // `before` is empty and never equals a type.
    if (isOpen && before == static_cast<Type>(schedule.data().festival_type())) return;
    InitAll();
    if (!before) return;
    // Has to be read before `LeaveScreens`, which closes these windows.
    const bool isPlayed = std::ranges::any_of(kWindows, &UIMgr::IsOpen);
    if (!LeaveScreens(*before) && isPlayed) TellWhenFree(&SayFarewell);
}

void RequestBaseCallBack(const Answer<GameProto::Get_festival_open_data_response>& answer) {
    // Set first, because `Join` may move the status on to `RequestingBaseData`, and the caller
    // uses that to tell whether a second answer will follow.
    Monthly::CurrentStatus =
        answer ? InteractingStatus::RequestOpenDataSuccess : InteractingStatus::RequestOpenDataFailed;
    if (!answer) return;
    // Compares the old records with the schedule, so it must run before `Join` or `Await` changes
    // them.
    LeaveWhatHasEnded(*answer);
    const bool isClosed = answer->status() == GameProto::LARGE_FESTIVAL_EVENT_STATUS_NOT_OPEN;
    if (!answer->has_data()) {
        // Neither closed nor with data means that the server had a problem, so the records are
        // left alone.
        if (!isClosed) return;
        Debug::Log("活动未开启");
        return RefreshBoard();
    }
    const auto& festival = answer->data();
    monthlyActivityType = static_cast<Type>(festival.festival_type());
    // Data with a "success" status is joined if the entry is marked as running. Data with a "not
    // open" status describes a festival still to come.
    if (answer->status() == GameProto::LARGE_FESTIVAL_EVENT_STATUS_SUCCESS && festival.status()) Join(festival);
    if (isClosed) Await(festival);
}

}  // namespace

std::map<Type, Monthly::Record>& Monthly::allMonthActivityDic() {
    static auto& records = PlayerState<std::map<Type, Record>>();
    return records;
}

std::vector<ShowObjectData>& Monthly::showObjectDatas() {
    static auto& stageReward = PlayerState<std::vector<ShowObjectData>>();
    return stageReward;
}

Monthly::Record Monthly::Find(Type type) {
    const auto found = allMonthActivityDic().find(type);
    return found == allMonthActivityDic().end() ? nullptr : found->second;
}

void Monthly::LoadGameDataFromServer() {
    RequestMajorDestivalsBaseData();
    auto& levelChanged = PlayerModel::Data().Event_LevelChanged;
    // Removing the handler first keeps it from being added twice, since this function also runs
    // after a festival is closed by the server.
    levelChanged.Remove(&Event_LevelChanged);
    levelChanged.Add(&Event_LevelChanged);
}

void Monthly::RequestMajorDestivalsBaseData() {
    const LoadQuestions questions;
    // Called before the question is sent, so that actions made while the answer is on its way can
    // be kept.
    kEarlyDeeds.Await();
    CurrentStatus = InteractingStatus::RequestingOpenData;
    Ask<GameProto::Get_festival_open_data_response>(
        CmdProto::FestivalGetOpenData, [load = ++loads](const auto& answer) {
            // If loads 4 and 5 overlap, the answer to 4 finds `loads` at 5 and is dropped, so only
            // the newest load changes the records.
            if (load != loads) return;
            RequestBaseCallBack(answer);
            // After a lost answer the request is repeated, and in the other case `RequestCallBack`
            // finishes the load. The cleanup below would come too early for both.
            if (answer.IsLost() || CurrentStatus == InteractingStatus::RequestingBaseData) return;
            invitesOnArrival = false;
            // no festival's data has been requested, so none will arrive
            for (const auto& [type, record] : allMonthActivityDic()) record->requesting = false;
            kEarlyDeeds.CountKept();
        });
}

// If this returns true the action has been stored, and the caller must not count it now, as
// `CountDeed` will.
bool Monthly::Keep(FestivalDeed kind, int id, int count) {
    return kEarlyDeeds.Keep({static_cast<int>(kind), id, count});
}

void Monthly::InviteOnEntry() {
    // Assigned rather than just set, so that a wish left from before is cleared when no load is
    // under way.
    invitesOnArrival = IsLoading();
    if (!invitesOnArrival && HaveActivityIsOpen()) TellWhenFree(&Invite);
}

void Monthly::HearOfEntry() {
    if (IsIn(GameState::MainSceneMode) && GuideProgress::IsTutorialComplete(TutorialSection::Save)) InviteOnEntry();
}

void Monthly::AgainRequestServerGameData() {
    RequestMajorDestivalsBaseData();
}

void Monthly::Event_LevelChanged() {
    // Tests for the exact level: a festival with opening level 12 causes a load at 12, but not
    // again at 13.
    const auto opensNow = [](const auto& entry) { return entry.second->openLevel == PlayerModel::Data().Level(); };
    if (std::ranges::any_of(allMonthActivityDic(), opensNow)) RequestMajorDestivalsBaseData();
}

bool Monthly::GetState(Type type) {
    const auto record = Find(type);
    return record && record->IsHaveFestivals();
}

bool Monthly::IsOver(Type type) {
    // While the answer is pending or after a failure the result is false, because it isn't known
    // whether the festival has ended.
    return !GetState(type) && (CurrentStatus == InteractingStatus::RequestOpenDataSuccess ||
                               CurrentStatus == InteractingStatus::RequestBaseDataSuccess);
}

bool Monthly::HaveActivityIsOpen() {
    return std::ranges::any_of(allMonthActivityDic(),
                               [](const auto& entry) { return entry.second->IsHaveFestivals(); });
}

int Monthly::GetAcitivtyOverSec() {
    int seconds = 0;
    for (const auto& [type, record] : allMonthActivityDic()) {
        // If several festivals have time left, the last in the order of the types counts. The
        // result is 0 if none has.
        if (record->GetRemainTime() >= 1) seconds = record->GetRemainTime();
    }
    return seconds;
}

int Monthly::WaitMonthlyActivityCountDownTime(Type type) {
    const auto record = Find(type);
    return record ? record->GetWaitRemainTime() : 0;
}

bool Monthly::IsRequesting(Type type, bool) {
    const auto record = Find(type);
    return record && record->requesting;
}

void Monthly::OpenTime(Type type, std::int64_t endTime) {
    // Also marks the festival as running, through `OpenTimer`. Without a record it does nothing.
    if (const auto record = Find(type)) record->OpenTimer(endTime, MonthlyActivityOver, type);
}

void Monthly::MonthlyActivityStateChange(Type type, bool runs) {
    if (!Find(type)) return Debug::LogError(NameOf(type) + "活动并未开启:但却在操作该活动的开关");
    Event_MonthlyActivityStatueChange(type, runs);
}

void Monthly::CloseAllActivityAction(Type type) {
    // Stops the timers and announces the end while the records are still listed; after `clear` the
    // announcement would only log an error.
    InitAll();
    allMonthActivityDic().clear();
    // ask again, because pending answers may still list the festival as running
    if (IsLoading()) RequestMajorDestivalsBaseData();
    // `LeaveScreens` says farewell itself if the board was open. Otherwise the message waits for a
    // free moment, and other maps get none.
    if (!LeaveScreens(type) && IsIn(GameState::MainSceneMode)) TellWhenFree(&SayFarewell);
}

void Monthly::ServerReplyActivityIsOver(int, const Reply&, bool) {
    // The types are gathered first because `CloseAllActivityAction` clears the dictionary, which
    // must not happen during a loop over it.
    std::vector<Type> running;
    for (const auto& [type, record] : allMonthActivityDic()) {
        if (record->IsHaveFestivals()) running.push_back(type);
    }
    // Further replies of this kind find nothing running and stop here, so the festival isn't
    // closed twice.
    if (running.empty()) return;
    for (const Type type : running) CloseAllActivityAction(type);
    LoadGameDataFromServer();
}

void Monthly::ActivityA_And_B_StageRewardCallback(int, const Reply& response, bool isSucceed) {
    // The cast gives null for a missing message as well as for one of another type, so one check
    // covers both.
    const auto* reward = dynamic_cast<const GameProto::Common_item*>(response.Message());
    if (!isSucceed || !reward) return;
    // Replaces the earlier list, so it holds just the latest reward.
    showObjectDatas() = {ShowObjectData(*reward)};
    IsGetStageReward = true;
    std::vector<int> objects;
    FestivalPrizes::Append(objects, static_cast<int>(reward->id()), reward->count());
    TrophyBallMgr::SendHome(objects, TrophyBallMgr::MiddleOfView());
}
