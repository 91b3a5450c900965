/*
 * Runs an event of several days in which the player's deeds advance tasks, tasks give points, and
 * points open stage rewards and a final reward. A background config starts a request, whose reply
 * refills the whole state, sets timers for the days to come and for the end, and then settles the
 * deeds counted meanwhile. Later deeds pass through `kProgress`, which finds the matching tasks
 * with `FindTasks` and reports them with `SendProgress`. Claims change the state only after the
 * server agrees, and events tell the listeners. Days and stages count from 1 here but from 0 in
 * messages to the server.
 */
#include "features/activities/qitianle_model.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "core/app/is_in.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/time/date_timer.h"
#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/device/preferences.h"
#include "engine/motion/skeleton.h"
#include "features/activities/get_opened_activity_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/board_events.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "net/unanswered/counted_progress.h"
#include "protocol/messages.h"
#include "ui/notices/news.h"
#include "ui/windows/ui_mgr.h"

using namespace GameProto;
using SevenDays = QitianleModel;

namespace {

/// All data of the event. A reload replaces it, so the handlers of replies must look up their task or stage again.
struct QitianleState {
    // Points earned on each day, compared with the thresholds of that day's stages. `curScore` is
    // the separate total for the final reward.
    std::map<int, int> qitianleStageRewardActivePointDict;
    std::map<int, SevenDays::Stages> qitianleStageRewardDict;
    std::map<int, SevenDays::Tasks> taskDict;
    std::vector<QitianleUI_DailyItemData> dailyItemList;
    // Kept here so that a reload can drop the timers that belong to the replaced data.
    std::vector<OwnedTimer> timers;
    int curScore = 0;
    // Set when a background config arrives, so that the load it starts may point at the entrance.
    // Other reloads leave the camera alone.
    bool canMove = false;
    // Set as soon as something can be claimed. Only `CheckRewardRecieve` clears it, after looking
    // through all days.
    bool canShowTipAnimation = false;
    std::set<std::pair<int, int>> recieveStageDict;  ///< day and stage of each claim that is waiting for its reply
};
QitianleState& Now() {
    static auto& state = PlayerState<QitianleState>();
    return state;
}

// An answer may hold no message, so this must be tested before its status is read.
bool IsSuccess(const Answer<Game_common_response>& answer) {
    return answer && answer->status() == GAME_COMMON_STATUS_SUCCESS;
}

// Adds the user's id, so that accounts on the same device don't share their preferences.
std::string KeyOfPlayer(std::string_view key) {
    return ComUtil::GetStringAdd(key, PlayerModel::Data().UserID());
}

/// Counts a new object for the `GetItem` tasks. Creatures count only on the home map, because the player cannot keep
/// those that are created on other maps.
void CountObject(MapObject& object) {
    if (object.IsMonster() && !IsIn(GameState::MainSceneMode)) return;
    SevenDays::UpdateTaskProGress(Qitianle_TaskType::GetItem, 1, object.Id());
}

// Runs the action inside this call if the second has come or passed: at second 100, a time of 100
// runs at once and 101 gets a timer. Callers must therefore have ready whatever the action uses.
void RunAt(std::int64_t second, const std::function<void()>& action) {
    if (second <= TimerMgr::GetSeconds()) return action();
    Now().timers.push_back(OpenOneTimerUntil(second, action));
}

void EndEvent() {
    if (UIMgr::IsOpen("QitianleUI")) UIMgr::HideUI("QitianleUI");
    // Without a map there is no entrance to hide.
    if (const auto board = MapMgr::Instance()) board->qitianleEntrance->Object().SetActive(false);
}

void UnlockDay(int day) {
    // Day 3 is at index 2. `at` throws if the day has no row, so `LoadDay` adds the row before it
    // sets the timer.
    Now().dailyItemList.at(static_cast<std::size_t>(day - 1)).state = Qitianle_DailyItemState::Unlock;
    // The maximum keeps `curDay` from going back if a later day was unlocked first.
    SevenDays::curDay = std::max(SevenDays::curDay, day);
    SevenDays::Event_DailyItemStateUnlock();
}

void LoadTasks(int day, const Activity_task_daily_config& record) {
    for (const Activity_task_daily_item& each : record.list()) {
        const QitianleUI_TaskItemData task{.taskId = static_cast<int>(each.only_id()),
                                           .day = day,
                                           .type = static_cast<Qitianle_TaskType>(each.type()),
                                           .targetId = static_cast<int>(each.target()),
                                           .contxt = static_cast<int>(each.describe()),
                                           .activeReward = static_cast<int>(each.active()),
                                           .needCount = static_cast<int>(each.need_num()),
                                           .curCount = static_cast<int>(each.progress()),
                                           .isRecieve = each.finish()};
        Now().taskDict[day].push_back(task);
    }
}

// Must be called for the days in ascending order from 1: `UnlockDay` finds a row by its position,
// and the last day that has begun must be the one left in `curDay`.
void LoadDay(int day, const Activity_task_daily_config& record) {
    const auto start = static_cast<std::int64_t>(record.start_time());
    const bool hasBegun = start <= TimerMgr::GetSeconds();
    Now().dailyItemList.push_back(
        {day, hasBegun ? Qitianle_DailyItemState::Unlock : Qitianle_DailyItemState::Lock, start});
    if (hasBegun) {
        SevenDays::curDay = day;
    } else {
        // `RunAt` reads the clock again and may unlock the day at once if the second has just
        // passed. The row is already in the list by then.
        RunAt(start, [day] { UnlockDay(day); });
    }
    Now().qitianleStageRewardActivePointDict[day] = static_cast<int>(record.daily_total_active_point());
    // Stages get their numbers from their order in the message, starting at 1.
    // `RecieveStageReward` sends the number less one.
    for (int stage = 1; const Activity_task_daily_reward& each : record.stage_reward()) {
        Now().qitianleStageRewardDict[day][stage] = {
            stage, static_cast<int>(each.need_active_point()), {CommonRewardData(each.reward())}, each.received()};
        ++stage;
    }
    LoadTasks(day, record);
    // `HasClaim` reads the points, stages and tasks stored above, so this check comes last.
    if (SevenDays::HasClaim(day)) Now().canShowTipAnimation = true;
}

QitianleBackGroundConfig ToConfig(const Activity_task_background_config& record) {
    return {.status = record.status(),
            .title_cn = record.title_cn(),
            .title_en = record.title_en(),
            .desc_cn = record.desc_cn(),
            .desc_en = record.desc_en(),
            .show_level = static_cast<int>(record.show_level()),
            .participate_level = static_cast<int>(record.participate_level()),
            .start_time = static_cast<std::int64_t>(record.start_time()),
            .end_time = static_cast<std::int64_t>(record.end_time()),
            .min_version = record.min_version()};
}

/// Values of the preference `kFirstLoginKey`: whether the player has been shown the entrance, and has tapped it.
constexpr int kNotShown = 0, kShown = 1, kFollowed = 2;

/// Forgets that the player has been shown the entrance and has joined the event.
void ForgetVisit() {
    for (const auto key : {SevenDays::kFirstLoginKey, SevenDays::kJoinedKey}) Preferences::SetInt(KeyOfPlayer(key), 0);
}

/// Calls `ForgetVisit` if the event is another one than last time. The player may have been away between the two.
void ForgetVisitToEarlierEvent() {
    const std::string key = KeyOfPlayer("Qitianle_end");
    // The end time identifies the event, so an event whose end is moved also counts as another
    // one. The config must be set before this is called.
    const auto end = static_cast<int>(SevenDays::qitianleConfig->end_time);
    if (Preferences::GetInt(key) == end) return;
    Preferences::SetInt(key, end);
    ForgetVisit();
}

/// Moves the camera to the entrance once per event. Also shows a hand there after each load, until the player has
/// tapped the entrance.
void PointAtEntrance() {
    const auto board = MapMgr::Instance();
    if (!board || !SevenDays::IsOpen()) return;
    if (Now().curScore > 0) return;  // the player has already used the entrance, perhaps on another device
    const std::string key = KeyOfPlayer(SevenDays::kFirstLoginKey);
    const int stage = Preferences::GetInt(key);
    if (stage == kFollowed) return;
    if (stage == kNotShown) {
        // The tutorial for the islands moves the camera itself. Try again at the next level, or after the next load of
        // the home map.
        if (GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::MSEntranceGuide)) return;
        Preferences::SetInt(key, kShown);
        // save at once, or the camera would move again after a crash
        Preferences::Save();
        // Only the first showing gets here. Later loads find `kShown` and go straight to the hand.
        CameraGestureMgr::Instance()->MoveCamera(board->qitianleEntrance->Object().Position(), 1);
    }
    board->qitianleHand->SetActive(true);
}

/// Shows the entrance if this level is high enough for it, and points at it if the player can now join the event.
void ShowEntranceAtNewLevel() {
    SevenDays::Event_EnteranceCanShow();
    TellWhenFree(&PointAtEntrance);
}

// Declared early because the three depend on each other in a circle: `FindTasks` uses
// `SendProgress`, which uses `kProgress`, which is built with `FindTasks`.
void SendProgress(const QitianleUI_TaskItemData& task, int value);

/// Returns the key under which the task's unconfirmed progress is saved. The key includes the event's end time, because
/// the next event has tasks with the same ids.
CountedProgress::Counter CounterOf(const QitianleUI_TaskItemData& task) {
    // Reads the config without a test, so it may be called only after a load has set it.
    return {static_cast<int>(SevenDays::qitianleConfig->end_time), task.taskId};
}

/// Skips days that had not begun when the deed happened.
std::vector<CountedProgress::Goal> FindTasks(const CountedProgress::Deed* deed) {
    // With a deed, finds the unfinished tasks that it advances. With null, finds the unfinished
    // tasks of all days, whether or not the player has joined.
    std::vector<CountedProgress::Goal> found;
    if (deed && !SevenDays::IsJoined()) return found;
    for (const QitianleUI_DailyItemData& day : Now().dailyItemList) {
        // A deed at second 500 doesn't count for a day that starts at 600, even if that day has
        // begun by the time the deed is matched.
        if (deed && day.startTime > deed->second) continue;
        for (const QitianleUI_TaskItemData& task : SevenDays::GetTaskListByDay(day.id)) {
            // The target must be equal, and 0 is no wildcard: a deed with target 0 advances only
            // tasks whose target is 0.
            const bool isMeant = !deed || (task.type == Qitianle_TaskType{deed->kind} && task.targetId == deed->id);
            if (!isMeant || task.IsFinish()) continue;
            // The lambda holds a copy of the task, because a reload may destroy the original
            // before the lambda runs.
            found.push_back({CounterOf(task), task.curCount, [task](int value) { SendProgress(task, value); }});
        }
    }
    return found;
}

const CountedProgress kProgress("SevenDaysDeeds", "SevenDaysProgress", &FindTasks, &SevenDays::RequestQitianleTaskData);

void SendProgress(const QitianleUI_TaskItemData& task, int value) {
    Update_activity_progress_event event;
    event.set_index(task.day - 1);
    event.set_only_id(task.taskId);
    event.set_progress(value);
    const auto answered = [day = task.day, id = task.taskId, value](const auto& answer) {
        QitianleUI_TaskItemData* confirmed = SevenDays::FindTask(day, id);
        // After a failure the shown count stays as it was. The task may also be gone if a reload
        // came before the reply.
        if (!IsSuccess(answer) || !confirmed) return;
        if (confirmed->RefreshScore(value)) Now().canShowTipAnimation = true;
        SevenDays::Event_UpdateTaskProgress();
    };
    Ask<Game_common_response>(CmdProto::FestivalUpdateTaskActivityProgress, event,
                              kProgress.Until(CounterOf(task), task.curCount, value, answered));
}

// Adds the task's points to both totals. With 100 points in all and 30 on that day, a task worth
// 20 gives 120 and 50. The caller must make sure that the task isn't claimed yet, or its points
// would count twice.
void ApplyFinishedTask(QitianleUI_TaskItemData& task) {
    TDGAModel::UserDefineEvent(SelfEvent::Qitianle_FinishTask, TextOf(task.taskId));
    TDGAModel::UserDefineEvent(SelfEvent::Qitianle_FinishTask_PlayerLevel, TextOf(PlayerModel::Data().Level()));
    SevenDays::SetCurScore(SevenDays::CurScore() + task.activeReward);
    Now().qitianleStageRewardActivePointDict[task.day] += task.activeReward;
    task.RecieveTaskReward();
}

void GrantFinalReward() {
    const auto begun = std::ranges::count_if(Now().dailyItemList,
                                             [](const auto& day) { return day.startTime < TimerMgr::GetSeconds(); });
    // The first number is how many days have begun, so a claim on the third day sends "3_4".
    TDGAModel::UserDefineEvent(SelfEvent::Qitianle_FinalRewardRecieve, TextOf(begun) + "_4");
    TDGAModel::UserDefineEvent(SelfEvent::Qitianle_FinalRewardRecieveLevel, TextOf(PlayerModel::Data().Level()));
    ComUtil::AddPlayerData({SevenDays::finalReward});
}

/// Updates the entrance if the player has closed the window before the reply. Otherwise, the window does so when it
/// closes.
void CheckUnlessOpen() {
    if (!UIMgr::IsOpen("QitianleUI")) QitianleModel::CheckRewardRecieve();
}

template <class Value>
const Value& OfDay(const std::map<int, Value>& days, int day) {
    // A shared empty value lets the function return a reference for an unknown day without adding
    // that day to the map. For points it is 0.
    static const Value none{};
    return days.contains(day) ? days.at(day) : none;
}

}  // namespace

// --- loading

void QitianleModel::Initialize() {
    // Nothing here removes these handlers again, so call this once.
    GetOpenedActivityModel::Event_Activity_task_background_config.Add(&Event_Activity_task_background_configHandler);
    MapMgr::Event_MapObjectOutPool.Add(&CountObject);
    PlayerModel::Data().Event_LevelChanged.Add(&ShowEntranceAtNewLevel);
}

void QitianleModel::AwaitData() {
    kProgress.Await();
}

void QitianleModel::DropDeeds() {
    kProgress.Forget();
}

// The config passed in serves only as a signal. The one that is kept comes with the reply to the
// request.
void QitianleModel::Event_Activity_task_background_configHandler(const Activity_task_background_config&) {
    Now().canMove = true;
    RequestQitianleTaskData();
}

void QitianleModel::RequestQitianleTaskData() {
    const LoadQuestions questions;
    // Comes before the request, so that deeds done while the reply is on its way are kept.
    AwaitData();
    Get_activity_task_event event;
    event.set_client_version(ZorvGameCallNative::GetAppVersionNumber());
    Ask<Get_activity_task_config_response>(CmdProto::FestivalGetTaskActivityEventData, event, [](const auto& answer) {
        if (answer) return RequestQitianleTaskDataCallback(*answer);
        // A lost answer says nothing about the event, so the deeds are kept for a later load. Any
        // other failure drops them.
        if (!answer.IsLost()) DropDeeds();
    });
}

void QitianleModel::RequestQitianleTaskDataCallback(const Get_activity_task_config_response& response) {
    if (response.status() != GAME_COMMON_STATUS_SUCCESS) {
        ForgetVisit();
        return DropDeeds();
    }
    QitianleState& state = Now();
    // Old timers go first, or they would unlock days in the new list by the old schedule.
    state.timers.clear();
    curDay = 0;
    qitianleConfig = ToConfig(response.background());
    ForgetVisitToEarlierEvent();
    RunAt(qitianleConfig->end_time, &EndEvent);

    const Activity_task_config& event = response.task();
    finalRewardNeedPoint = static_cast<int>(event.reward().need_active_point());
    state.curScore = static_cast<int>(event.total_active_point());
    finalReward = CommonRewardData(event.reward().reward());
    finalRewardRecieve = event.reward().received();
    // `LoadDay` and `LoadTasks` append, so without clearing, a reload would double the days and
    // tasks.
    state.dailyItemList.clear();
    state.qitianleStageRewardActivePointDict.clear();
    state.qitianleStageRewardDict.clear();
    state.taskDict.clear();
    for (int day = 1; day <= event.list_size(); ++day) LoadDay(day, event.list(day - 1));
    if (IsFinalRewardDue()) state.canShowTipAnimation = true;
    // Comes after the lists are filled, because `FindTasks` can match the waiting deeds only with
    // loaded tasks.
    kProgress.Settle(qitianleConfig->start_time);

    if (state.canMove) TellWhenFree(&PointAtEntrance);
    Event_EnteranceCanShow();
    state.canMove = false;
}

void QitianleModel::HandFollowed() {
    // From now on `PointAtEntrance` returns early, until `ForgetVisit` resets the value for
    // another event.
    Preferences::SetInt(KeyOfPlayer(kFirstLoginKey), kFollowed);
    if (const auto board = MapMgr::Instance()) board->qitianleHand->SetActive(false);
}

// --- progress and claims

void QitianleModel::UpdateTaskProGress(Qitianle_TaskType type, int value, int targetId) {
    const bool isAboutItem = type == Qitianle_TaskType::GetItem || type == Qitianle_TaskType::ClickItem;
    // Loading a map creates its objects anew, and these are no gain for the player. Other kinds of
    // deeds still count during loading.
    if (isAboutItem && (MapMgr::isMapInitializeLoading || IsIn(GameState::PlunderMode))) return;
    // The event's data is requested after the map has loaded. Until then, keep the player's progress.
    if (MapMgr::isMapInitializeLoading) kProgress.Await();
    // The time goes along because the deed may be matched much later, and `FindTasks` compares it
    // with the start of each day.
    kProgress.Count({static_cast<int>(type), targetId, value, TimerMgr::GetSeconds()});
}

void QitianleModel::HearOfMerge(const Merged&) {
    UpdateTaskProGress(Qitianle_TaskType::Merge, 1, 0);
}
void QitianleModel::HearOfTap(const MapObject& object) {
    UpdateTaskProGress(Qitianle_TaskType::ClickItem, 1, object.Id());
}
void QitianleModel::HearOfHarvest(MapObject&) {
    UpdateTaskProGress(Qitianle_TaskType::Colect, 1, 0);
}

void QitianleModel::RequestFinishTask(const QitianleUI_TaskItemData& task, Completion completion) {
    Finish_activity_task_event event;
    event.set_index(task.day - 1);
    event.set_only_id(task.taskId);
    const auto replied = [day = task.day, id = task.taskId, completion](const auto& answer) {
        // The completion gets true even if a reload has already brought the claim, and false if
        // the request failed or the task is gone.
        QitianleUI_TaskItemData* claimed = IsSuccess(answer) ? FindTask(day, id) : nullptr;
        // After a reload, the event's data may already include this claim.
        if (claimed && !claimed->isRecieve) ApplyFinishedTask(*claimed);
        if (completion) completion(claimed != nullptr);
        CheckUnlessOpen();
    };
    Ask<Game_common_response>(CmdProto::FestivalFinishActivityTask, event, Awaited(replied));
}

void QitianleModel::RecieveStageReward(int stage, Completion completion) {
    // Kept in a local variable, because the player may select another day before the reply.
    const int day = selectDay;
    // An unknown stage, or one whose claim is still waiting, is ignored without calling
    // `completion`.
    if (!CurStageRewardDict().contains(stage) || !Now().recieveStageDict.emplace(day, stage).second) return;
    Get_activity_daily_reward event;
    event.set_index(day - 1);
    // Stage 2 of day 3 is sent as index 2 and stage index 1.
    event.set_stage_index(stage - 1);
    const auto replied = [day, stage, completion,
                          rewards = CurStageRewardDict().at(stage).rewardList](const auto& answer) {
        // Done whatever the outcome, so that a failed claim can be tried again.
        Now().recieveStageDict.erase({day, stage});
        const bool isClaimed = IsSuccess(answer);
        if (isClaimed) {
            TDGAModel::UserDefineEvent(SelfEvent::Qitianle_StageRewardRecieve, Format("{0}_{1}", stage, day));
            // The test keeps `[]` from adding an empty stage if a reload has removed this one.
            if (GetStageRewardByDay(day).contains(stage)) Now().qitianleStageRewardDict[day][stage].SetRecieveState();
            ComUtil::AddPlayerData(rewards);
        }
        if (completion) completion(isClaimed);
        if (isClaimed) Event_StageTagetChange();
        CheckUnlessOpen();
    };
    Ask<Game_common_response>(CmdProto::FestivalGetTaskActivityDailyReward, event, replied);
}

void QitianleModel::RequestRecieveFinalReward() {
    // The flag is set before the reply comes, so a second tap sends nothing and `IsFinalRewardDue`
    // is already false. A failure resets it, and the player can try again.
    if (std::exchange(finalRewardRecieve, true)) return;
    Ask<Game_common_response>(CmdProto::FestivalGetTaskActivityReward, [](const auto& answer) {
        finalRewardRecieve = IsSuccess(answer);
        if (finalRewardRecieve) GrantFinalReward();
        Event_FinalRewardRecieve();
    });
}

// Only ever turns the tip off. It stays on while the final reward, or a stage or task of any day,
// can be claimed.
void QitianleModel::CheckRewardRecieve() {
    if (!IsOpen() || IsFinalRewardDue()) return;
    if (std::ranges::any_of(Now().dailyItemList, HasClaim, &QitianleUI_DailyItemData::id)) return;
    Now().canShowTipAnimation = false;
    Event_UpdateTaskProgress();
}

// --- questions

bool QitianleModel::IsShow() {
    // Seeing the entrance and joining have separate levels. With a show level of 5 and a
    // participate level of 8, a player at level 6 sees the entrance but `IsJoined` is false.
    return IsIn(GameState::MainSceneMode) && qitianleConfig && TimerMgr::GetSeconds() < qitianleConfig->end_time &&
           PlayerModel::Data().Level() >= qitianleConfig->show_level;
}

bool QitianleModel::IsJoined() {
    return qitianleConfig && PlayerModel::Data().Level() >= qitianleConfig->participate_level &&
           TimerMgr::GetSeconds() < qitianleConfig->end_time;
}

bool QitianleModel::IsOpen() {
    return IsJoined() && !MapMgr::isMapInitializeLoading;
}

// Tells whether time online still matters: a day that has begun must have an unfinished
// `Online10Min` task.
bool QitianleModel::startStatisticsTime() {
    if (!IsJoined()) return false;
    const auto waits = [](const QitianleUI_TaskItemData& task) {
        return task.type == Qitianle_TaskType::Online10Min && !task.IsFinish();
    };
    return std::ranges::any_of(Now().dailyItemList, [&, now = TimerMgr::GetSeconds()](const auto& day) {
        return day.startTime <= now && std::ranges::any_of(GetTaskListByDay(day.id), waits);
    });
}

bool QitianleModel::CanShowTipAnmation() {
    return Now().canShowTipAnimation;
}

bool QitianleModel::HasClaim(int day) {
    for (const auto& [number, stage] : GetStageRewardByDay(day)) {
        // Reaching the threshold exactly is enough: 40 points open a stage that needs 40.
        if (!stage.isRecieve && stage.needActivePoint <= GetStageRewardActivePoint(day)) return true;
    }
    return std::ranges::count(GetTaskListByDay(day), Qitianle_TaskItemState::UnRecieve,
                              &QitianleUI_TaskItemData::GetStateIndex) > 0;
}

bool QitianleModel::IsFinalRewardDue() {
    return !finalRewardRecieve && CurScore() >= finalRewardNeedPoint;
}

int QitianleModel::CurScore() {
    return Now().curScore;
}

void QitianleModel::SetCurScore(int score) {
    // A load writes the score directly instead, so it sends no statistics and doesn't raise
    // `Event_ScoreChange`.
    Now().curScore = score;
    TDGAModel::UserDefineEvent(SelfEvent::Qitianle_ActivePoint, TextOf(score));
    Event_ScoreChange();
}

// A load clears and refills this list, so don't keep references to its items.
std::vector<QitianleUI_DailyItemData>& QitianleModel::DailyItemList() {
    return Now().dailyItemList;
}

const QitianleModel::Tasks& QitianleModel::GetTaskListByDay(int day) {
    return OfDay(Now().taskDict, day);
}

const QitianleModel::Stages& QitianleModel::GetStageRewardByDay(int day) {
    return OfDay(Now().qitianleStageRewardDict, day);
}

int QitianleModel::GetStageRewardActivePoint(int day) {
    return OfDay(Now().qitianleStageRewardActivePointDict, day);
}

QitianleModel::Tasks QitianleModel::TaskItemList() {
    Tasks tasks = GetTaskListByDay(selectDay);
    // False sorts before true, so finished tasks waiting for a claim come first, then unfinished
    // ones, then claimed ones. The stable sort keeps the server's order within each group. Only
    // the copy is sorted, so changes to it don't reach the state.
    std::ranges::stable_sort(tasks, {}, [](const auto& task) { return std::pair(task.isRecieve, !task.IsFinish()); });
    return tasks;
}

// Returns null for an unknown day or task. The pointer is valid only until the next load, so look
// the task up again in each reply.
QitianleUI_TaskItemData* QitianleModel::FindTask(int day, int taskId) {
    if (!Now().taskDict.contains(day)) return nullptr;
    Tasks& tasks = Now().taskDict.at(day);
    const auto found = std::ranges::find(tasks, taskId, &QitianleUI_TaskItemData::taskId);
    return found == tasks.end() ? nullptr : &*found;
}
