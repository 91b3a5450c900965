/*
 * Runs the alliance's activity on the client: it loads the state, keeps the timers and leads the
 * player's task from acceptance to its reward, to giving up or to a timeout. Apart from accepting
 * a task, the player's actions change the shared static state at once and are then reported. The
 * answer to a report corrects the alliance's total or causes a new load. The counters `resets` and
 * `reports` tell an answer whether it is still current. Rewards are the exception to acting at
 * once: they are given out only after the server has accepted the report.
 */
#include "features/league/tasks/league_activity_tasks.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/league_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "features/league/league_model.h"
#include "features/league/league_timers.h"
#include "features/league/league_view.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "net/requests/overtaken.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/notices/link_server_data.h"
#include "ui/notices/toast.h"
#include "ui/rewards/reward_pairs.h"

using GameProto::Alliance_task_event, GameProto::Alliance_task_response;

namespace {

constexpr std::string_view kTaskKey = "任务编号", kStageKey = "阶段编号";

// These two are kept because they are asked whether they still wait for an answer, which blocks a
// second acceptance or a second opening of chests meanwhile.
constinit Request<Alliance_task_response> acceptance, openedChests;
// Number of resets so far. Replies to requests made before the latest reset are ignored.
constinit int resets = 0;
// Number of reports sent so far. Data that was requested before the latest report is outdated, so it is requested
// again.
constinit int reports = 0;

/// Adds the rewards to the report, and returns a function that gives them to the player. Call that function only after
/// the server has accepted the report, because the server must know a trophy ball before the player can open it.
std::function<void()> Promise(const std::vector<CommonRewardData>& rewards, Alliance_task_event& report) {
    const std::vector<int> objects = ComUtil::ObjectsOf(rewards);
    if (!objects.empty()) *report.mutable_add_floating() = TrophyBallMgr::GetMapObjectServerFloatingData(objects);
    for (const auto& [id, count] : rewards) {
        if (IsDMDataID(id)) report.set_add_alliance_money(static_cast<std::uint32_t>(count));
    }
    // Captures a copy, because the answer arrives after the caller's list is gone.
    return [rewards] { ComUtil::AddPlayerData(rewards); };
}

/// Loads the alliance and its tasks again after the server has refused a request.
void AskWhatHolds() {
    LeagueModel::ClientRequest_OwnerLeagueData();
    LeagueActivityTasks::ReqeustLeagueActivityTaskData();
}

void TakeTotal(const Answer<Alliance_task_response>& answer, int resetsBefore) {
    if (resets != resetsBefore) return;
    // A lost answer leaves open whether the server has booked the change, so the state is loaded
    // once the connection is back.
    if (answer.IsLost()) return AskAfterReconnect(&LeagueActivityTasks::ReqeustLeagueActivityTaskData);
    // The server has refused a change that the client already shows, so load the real state.
    if (!answer) return LeagueActivityTasks::ReqeustLeagueActivityTaskData();
    LeagueActivityTasks::LeagueTotalScore = Saturated(answer->data().total_score());
}

/// Counts the objects on the board that this task asks for.
std::int64_t CountOnBoard(const LeagueTaskData& task) {
    // A target object takes precedence over a tag, and only its purified objects count.
    if (task.tragetIndex != 0) {
        const auto* objects = MapMgr::GetMapObjectEntityListByID(task.tragetIndex);
        return objects ? std::ranges::count_if(*objects, [](const MapObject* each) { return each->IsPurified(); }) : 0;
    }
    if (task.targetTag == 0) return 0;
    std::int64_t count = 0;
    for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) {
        const auto row = TableDataMgr::GetSingleMapObjectData(id);
        // Each kind adds its number of objects once for every time the tag occurs in its row. Four
        // objects of a kind with the tag listed once add 4, and a kind without the tag adds 0.
        if (row) count += std::ranges::count(row->targetTag, task.targetTag) * std::ssize(objects);
    }
    return count;
}

void AddUpTo32Bits(int& score, int points) {
    // The sum is built in 64 bits, because it could overflow an int, and is then limited. A score
    // of 2147483647 plus 10 stays as it is, and 5 with -8 points gives 0.
    score = std::max(Saturated(std::int64_t{score} + points), 0);
}

}  // namespace

void LeagueActivityTasks::SetCurTask(LeagueTaskPtr task) {
    // Raised before the assignment, so that listeners receive both the old and the new task.
    // `curTask` still holds the old one during the event.
    Event_OnTaskRefresh(curTask, task);
    curTask = std::move(task);
}

int LeagueActivityTasks::ActivityTaskCancelCD() {
    return ConstValueMgr::ValueOf(ConstValues::GiveUpAllianceTaskPunishTime);
}

RowPtr<LeagueIndividualRewardData> LeagueActivityTasks::CurActivityTaskStageTableData() {
    // After the last stage the number is one past the table, so the last row is returned then.
    // Callers have to compare the stage with `StageMaxCount` to learn whether one is left.
    return TableDataMgr::GetSingleLeagueIndividualRewardData(std::min(ActivityTaskRewardStage, StageMaxCount));
}

RowPtr<LeagueGroupRewardData> LeagueActivityTasks::ActivityTaskLeagueStageRewardTabledataMax() {
    return TableDataMgr::GetSingleLeagueGroupRewardData(LeagueStageMaxCount);
}

void LeagueActivityTasks::AddActivityTaskScore(int points) {
    AddUpTo32Bits(ActivityTaskScore, points);
}

void LeagueActivityTasks::AddActivityTaskLeaugeTotalScore(int points) {
    AddUpTo32Bits(LeagueTotalScore, points);
}

std::string LeagueActivityTasks::GetTimerText(int seconds) {
    constexpr int kDaysAndHours = 33000005, kHoursAndMinutes = 33000006, kMinutesAndSeconds = 33000007,
                  kSeconds = 33000008;
    // These are totals, so each text takes the remainder of its smaller unit. 93784 seconds are
    // 1563 minutes, 26 hours and 1 day, and are shown as 1 day and 2 hours.
    const int minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
    if (days >= 1) return LeagueView::Text(kDaysAndHours, days, hours % 24);
    if (hours >= 1) return LeagueView::Text(kHoursAndMinutes, hours, minutes % 60);
    if (minutes >= 1) return LeagueView::Text(kMinutesAndSeconds, minutes, seconds % 60);
    return LeagueView::Text(kSeconds, seconds);
}

// --- the schedule

void LeagueActivityTasks::ResetActivityTasks() {
    // Makes the answers to all earlier requests outdated, so that they cannot bring back the state
    // that is cleared here.
    ++resets;
    for (OwnedTimer* timer : {&AcitivtyTaskLeagueActivityOverTimer, &ActivityCurTaskTimer, &ActivityTaskCancelTimer,
                              &ActivitySettleMentDealy}) {
        *timer = {};
    }
    ActivityTaskIsOpen = CanNotGetCurActivityReward = false;
    ActivityTaskScore = LeagueTotalScore = 0;
    // Stages count from 1 and name the next one to receive, not the last one received.
    ActivityTaskRewardStage = ActivityTaskLeagueRewardStage = 1;
    normalTaskDict.clear();
    // Comes last, so that listeners find the rest of the state already cleared.
    if (curTask) SetCurTask(nullptr);
}

void LeagueActivityTasks::ReqeustLeagueActivityTaskData() {
    // send the request below again after reconnecting if its reply is lost
    const LoadQuestions questions;
    StageMaxCount = static_cast<int>(TableDataMgr::GetAllLeagueIndividualRewardDatas().size());
    Alliance_task_event event;
    event.set_type(GameProto::ACT_TASK_TYPE_GET_DATA);
    kProgress.Await();
    // Both counters are captured as they are when the request is sent. If `reports` was 4 then and
    // is 5 at the answer, the data may lack the latest report, so it is dropped and requested
    // again.
    const auto apply = [resetsBefore = resets, reportsBefore = reports](const Answer<Alliance_task_response>& answer) {
        if (resets != resetsBefore || answer.IsLost()) return;
        if (!answer) return kProgress.CountKept();
        if (reports != reportsBefore) return ReqeustLeagueActivityTaskData();
        ReqeustLeagueActivityTaskDataCallback(*answer);
        kProgress.Settle(answer->begin_time());
        // Raise this last: if the alliance's window is open, it ends an incomplete task whose time is up.
        Event_ActivityDataRefresh();
    };
    Ask<Alliance_task_response>(CmdProto::AllianceCmdActTask, event, apply);
}

void LeagueActivityTasks::ReqeustLeagueActivityTaskDataCallback(const Alliance_task_response& reply) {
    const GameProto::Alliance_task_data& data = reply.data();
    const std::int64_t now = TimerMgr::GetSeconds(), begin = reply.begin_time();
    // Either time at or after the start keeps the player out of this activity. With a start of
    // 1000, joining at 999 is early enough and joining at 1000 is not.
    CanNotGetCurActivityReward = LeagueModel::leagueRegisterTime >= begin || LeagueModel::joinLeagueTime >= begin;
    ActivityTaskIsOpen = !CanNotGetCurActivityReward && now >= begin && now < data.event_day_end_time();
    // While the activity is open, the timer runs to the end of the event's day, otherwise to the
    // end time of the whole reply. In both cases its callback leads to a new load after the
    // settlement wait.
    const std::int64_t end = ActivityTaskIsOpen ? data.event_day_end_time() : reply.end_time();

    // Both timers are cleared here because they are started again only if the reply has a record
    // of the player.
    ActivityTaskCancelTimer = {};
    ActivityCurTaskTimer = {};
    AcitivtyTaskLeagueActivityOverTimer = OpenOneTimerUntil(end, &LeagueActivityTaskTimeOver);
    ReadOffers(data);
    // These values hold for a player without a record. `ReadOwnRecord` replaces them otherwise.
    ActivityTaskScore = 0;
    ActivityTaskRewardStage = ActivityTaskLeagueRewardStage = 1;
    for (const auto& record : data.member_data()) {
        if (static_cast<int>(record.user_id()) == PlayerModel::Data().UserID()) ReadOwnRecord(record);
    }
}

void LeagueActivityTasks::ReadOffers(const GameProto::Alliance_task_data& data) {
    LeagueTotalScore = Saturated(data.total_score());
    normalTaskDict.clear();
    for (const std::uint32_t id : data.task_list()) {
        // Ids that are not in the table are logged and left out, so the list can be shorter than
        // the server's.
        if (auto row = TableDataMgr::GetSingleLeagueTaskData(Saturated(id))) {
            normalTaskDict.push_back(std::make_shared<LeagueActivity_TaskData>(std::move(row)));
        } else {
            Debug::LogErrorFormat("The alliance's task {0} is not in the table", id);
        }
    }
}

void LeagueActivityTasks::ReadOwnRecord(const GameProto::Member_task_data& record) {
    ActivityTaskScore = Saturated(record.total_score());
    // The server names the last stage received and the client the next one, so 2 becomes 3. The
    // value is widened before 1 is added, so that the sum cannot wrap around to 0.
    ActivityTaskRewardStage = Saturated(std::uint64_t{record.individual_stage()} + 1);
    ActivityTaskLeagueRewardStage = Saturated(std::uint64_t{record.group_stage()} + 1);
    if (auto row = TableDataMgr::GetSingleLeagueTaskData(Saturated(record.task_id()))) {
        SetCurTask(std::make_shared<LeagueActivity_TaskData>(std::move(row), Saturated(record.process())));
    }
    // The record holds points in time, while the timers take the seconds that are left.
    StartTimeLimit(LeagueTimers::SecondsUntil(record.end_time()));
    StartCooldown(LeagueTimers::SecondsUntil(record.punish_end_time()));
}

/// Starts the time limit of the current task. Completing the task ends the limit, but a task that was already complete
/// when the player accepted it can still expire.
void LeagueActivityTasks::StartTimeLimit(std::int64_t seconds) {
    LeagueTimers::Restart(ActivityCurTaskTimer, seconds, &RequestServerTaskTimeOut);
}

void LeagueActivityTasks::StartCooldown(std::int64_t seconds) {
    LeagueTimers::Restart(ActivityTaskCancelTimer, seconds, [] { Event_ActivityTaskCancel(); });
}

void LeagueActivityTasks::LeagueActivityTaskTimeOver() {
    // wait a random time before asking for the result, so that the members do not all ask at once
    constexpr int kShortestSettlement = 30, kLongestSettlement = 60;
    TDGAModel::UserRightEvent(SelfEvent::LeagueTask_SingleScore, "积分", ActivityTaskScore);
    ActivityTaskCancelTimer = {};
    ActivityCurTaskTimer = {};
    // The task is dropped without a report. The load after the settlement wait brings the new
    // state.
    SetCurTask(nullptr);
    // The timer has to be started before the refresh event, because the tab shows its mask only if
    // it finds this timer open.
    LeagueTimers::Restart(ActivitySettleMentDealy, RandomInt(kShortestSettlement, kLongestSettlement),
                          &ReqeustLeagueActivityTaskData);
    Event_ActivityDataRefresh();
    Event_ActivityTimerOver();
}

// --- the player's task

Alliance_task_event LeagueActivityTasks::EventOfCurTask(GameProto::ACT_TASK_TYPE type) {
    Alliance_task_event event;
    event.set_type(type);
    // Needs a current task, so callers build the event before they clear it.
    event.set_task_id(static_cast<std::uint32_t>(curTask->tableData->id));
    return event;
}

void LeagueActivityTasks::Report(const Alliance_task_event& event, std::function<void()> booked) {
    // Counted before sending, so that a load already on its way is recognized as outdated.
    ++reports;
    // A timeout happens without the player's doing, so `SayIfOvertaken` is skipped for it.
    const bool isOwnDeed = event.type() != GameProto::ACT_TASK_TYPE_TIMER_OUT;
    const auto answered = [resetsBefore = resets, isOwnDeed, booked = std::move(booked)](const auto& answer) {
        // Runs even after a reset, because the server has accepted the report and the rewards are
        // the player's.
        if (answer && booked) booked();
        if (isOwnDeed && resets == resetsBefore) SayIfOvertaken(answer, &LeagueModel::ClientRequest_OwnerLeagueData);
        TakeTotal(answer, resetsBefore);
    };
    // A local request is enough for the other reports, because nothing asks whether they are still
    // waiting.
    Request<Alliance_task_response> other;
    const bool opensChests = event.type() == GameProto::ACT_TASK_TYPE_RECEIVE_ALLIANCE_STAGE_REWARDS;
    (opensChests ? openedChests : other).Send(CmdProto::AllianceCmdActTask, event, answered);
}

// Needs a current task whose count has already been changed. `before` is the count before that
// change, so going from 3 to 5 passes on a difference of 2.
void LeagueActivityTasks::ReportProgress(const Alliance_task_event& event, int before) {
    ++reports;
    const auto answered = [resetsBefore = resets](const auto& answer) { TakeTotal(answer, resetsBefore); };
    Ask<Alliance_task_response>(
        CmdProto::AllianceCmdActTask, event,
        kProgress.Until({curTask->tableData->id, 0}, before, curTask->CurrentCount() - before, answered));
}

void LeagueActivityTasks::RequestServerReceiveTask(LeagueTaskPtr task) {
    if (!task || acceptance.IsWaiting()) return;
    Debug::Log("请求领取一个任务");
    GlobalVariable::ShowLinkServer({LinkServerEnum::LeagueTask, nullptr});
    const LeagueTaskData& row = *task->tableData;
    // Objects already on the board count for such a task, so it may be complete as soon as it is
    // accepted. The count is limited to the goal: 7 objects for a goal of 5 give 5.
    if (TaskType{row.targetType} == TaskType::Have) task->SetCurrentCount(CountOnBoard(row));

    Alliance_task_event event;
    event.set_type(GameProto::ACT_TASK_TYPE_ACCEPT_NEW);
    event.set_task_id(static_cast<std::uint32_t>(row.id));
    event.set_add_process(static_cast<std::uint32_t>(task->CurrentCount()));
    TDGAModel::UserRightEvent(SelfEvent::LeagueTask_ReceiveTask, kTaskKey, row.id);
    // The captured pointer keeps the task alive even if a load replaces the offers before the
    // answer arrives.
    acceptance.Send(CmdProto::AllianceCmdActTask, event, [task, resetsBefore = resets](const auto& answer) {
        // Comes before the check for a reset, so that the waiting display closes for an outdated
        // answer too.
        GlobalVariable::HideLinkServer(LinkServerEnum::LeagueTask);
        if (resets != resetsBefore) return;
        // The server may have accepted the task although its answer was lost, so the state is
        // loaded after reconnecting.
        if (answer.IsLost()) AskAfterReconnect(&ReqeustLeagueActivityTaskData);
        if (answer) return ReqeustServerReceiveTaskCallback(*answer, task);
        SayIfOvertaken(answer, &AskWhatHolds);
    });
}

void LeagueActivityTasks::ReqeustServerReceiveTaskCallback(const Alliance_task_response& reply,
                                                           const LeagueTaskPtr& selectData) {
    constexpr int kTakenByAnother = 33000078;
    // An answered request is not yet an accepted task. The status tells whether the player got it,
    // and only then do the task and its time limit start.
    if (reply.status() == GameProto::GAME_COMMON_STATUS_SUCCESS) {
        SetCurTask(selectData);
        StartTimeLimit(selectData->tableData->limitTime);
    } else {
        ShowToast(kTakenByAnother);
    }
    // The reply's offers replace the list in both cases, so a task that another member has taken
    // does not stay on offer.
    ReadOffers(reply.data());
    Event_OnAllTaskRefresh();
}

void LeagueActivityTasks::RequestServerTaskTimeOut() {
    constexpr int kTimeIsUp = 33000081;
    // Both the timer and the view can call this. The first call removes the task, so a second one
    // does nothing.
    if (!curTask) return;
    ShowToast(kTimeIsUp);
    const Alliance_task_event event = EventOfCurTask(GameProto::ACT_TASK_TYPE_TIMER_OUT);
    TDGAModel::UserRightEvent(SelfEvent::LeagueTask_TaskOutTime, kTaskKey, event.task_id());
    SetCurTask(nullptr);
    Event_CurTaskTimeOut();
    Report(event);
}

void LeagueActivityTasks::RequestGiveUpTask() {
    // The task may have been completed while the player was asked.
    if (!curTask || curTask->isCompleted) return;
    TDGAModel::UserRightEvent(SelfEvent::LeagueTask_GiveUPTask, kTaskKey, curTask->tableData->id);
    // Has to come before the task is cleared, because the event takes its id from it.
    Report(EventOfCurTask(GameProto::ACT_TASK_TYPE_GIVE_UP));
    ActivityCurTaskTimer = {};
    // Starts at once, without waiting for the answer. A later load sets the cooldown from the
    // server's end time.
    StartCooldown(ActivityTaskCancelCD());
    SetCurTask(nullptr);
}

// --- rewards

void LeagueActivityTasks::RequestServerReceiveReward() {
    // The task is removed at the end, so a second click finds none and the points are not added
    // twice.
    if (!curTask || !curTask->isCompleted) return;
    Debug::Log("请求任务奖励的领取");
    const int points = curTask->rewardPointCount;
    Alliance_task_event event = EventOfCurTask(GameProto::ACT_TASK_TYPE_FINISH);
    event.set_add_score(static_cast<std::uint32_t>(points));
    TDGAModel::UserRightEvent(SelfEvent::LeagueTask_CompleteTask, kTaskKey, event.task_id());
    // The points are added before the stage is checked, so that they count towards it. With 90
    // points, a task worth 20 and a stage at 100, the stage is reached now.
    AddActivityTaskScore(points);
    AddActivityTaskLeaugeTotalScore(points);

    std::function<void()> reward;
    const auto stage = CurActivityTaskStageTableData();
    // The first condition is needed because the lookup returns the last row even after all stages,
    // which would then be granted again. One call grants at most one stage.
    if (ActivityTaskRewardStage <= StageMaxCount && ActivityTaskScore >= stage->achievePoint) {
        reward = Promise(RewardsOfPairs(stage->ItemList), event);
        TDGAModel::UserRightEvent(SelfEvent::LeagueTask_ReceiveSingleReward, kStageKey, ActivityTaskRewardStage);
        ++ActivityTaskRewardStage;
    }
    // Raised after the stage has moved on, so that the views show the next goal.
    Event_ActivityScoreChanged();
    Event_ActivityLeagueTotalScoreChanged();
    Report(event, reward);
    SetCurTask(nullptr);
}

void LeagueActivityTasks::RequestReceiveLeagueStageReward() {
    constexpr int kVaultIsFull = 22900005;
    // The coins of the last chests are not in the vault yet, so its room is unknown.
    if (openedChests.IsWaiting()) return;
    std::vector<CommonRewardData> merged;
    int room = PlayerModel::Data().GoldCeiling() - PlayerModel::Data().CurrentGold();
    for (const auto& stage : TableDataMgr::GetAllLeagueGroupRewardDatas()) {
        // Leaves out the stages already received and those not reached yet. With 3 as the next
        // stage and a total of 500, stages 1 and 2 and any that need more than 500 are passed
        // over.
        if (stage->id < ActivityTaskLeagueRewardStage || stage->achievePoint > LeagueTotalScore) continue;
        const std::vector<CommonRewardData> rewards = RewardsOfPairs(stage->ItemList);
        // The room shrinks from chest to chest, because all gold of this call has to fit together.
        // With room for 100 and chests of 60 and 50 gold, the first opens, and the second would
        // leave -10 and stays closed.
        for (const auto& [id, count] : rewards) room -= id == static_cast<int>(DMDataID::Gold) ? count : 0;
        if (room < 0) {
            // The chest stays closed. Chests that are still closed at the end of the day are mailed.
            ShowToast(kVaultIsFull);
            // Later chests wait too, even without gold in them. A single number marks the next
            // stage, so a chest cannot be passed over.
            break;
        }
        for (const CommonRewardData& reward : rewards) {
            // Rewards with the same id become one entry: 2 and 3 of the same kind give 5.
            const auto same = std::ranges::find(merged, reward.rewardID, &CommonRewardData::rewardID);
            if (same == merged.end()) {
                merged.push_back(reward);
            } else {
                same->rewardCount += reward.rewardCount;
            }
        }
        TDGAModel::UserRightEvent(SelfEvent::LeagueTask_ReceiveGroupReward, kStageKey, ActivityTaskLeagueRewardStage);
        // The number has to stay one past the last opened chest, which relies on rows in ascending
        // order of their ids.
        ++ActivityTaskLeagueRewardStage;
    }
    if (merged.empty()) return;
    Alliance_task_event event;
    event.set_type(GameProto::ACT_TASK_TYPE_RECEIVE_ALLIANCE_STAGE_REWARDS);
    const auto reward = Promise(merged, event);
    // The stages have already moved on, so the views can update now. The rewards themselves wait
    // for the server's answer.
    Event_ActivityLeagueTotalScoreChanged();
    Report(event, reward);
}
