// The part of `ChapterModel` that handles a run: its start, state, win, reports and end.

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/row_values.h"
#include "core/app/is_in.h"
#include "core/app/player_wait.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "features/activities/qitianle_model.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/chapter_panel.h"
#include "features/chapters/unanswered_start.h"
#include "features/league/league_model.h"
#include "features/tasks/task_model.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/weather/leaf_mgr.h"
#include "net/net_mgr.h"
#include "net/reports/own_board.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"
#include "storage/map_object_game_data.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"

// Takes one chapter run from entry to its end through a single state that most steps change with
// `SetChapterStatus`. An accepted start request charges the player and opens the chapter window.
// While the state is `ChapterRun`, a goal found on the board sets a flag and starts a short timer,
// which later sets `ChapterSuccess`. That change collects the coins, updates the chapter's record
// and reports it to the server, and only then tells the listeners that the run is over. Leaving
// midway skips the setter and raises its own notice.
constinit Event<void()> ChapterModel::Event_ChapterFirstTimeComplete, ChapterModel::Event_ChapterFinishTip;
constinit Event<void(ChapterEventType)> ChapterModel::Event_ChapterEventNotice;
constinit Event<void(ChapterState)> ChapterModel::Event_ChapterStateChangeNotice;

namespace {
using enum ChapterState;

constexpr float kSecondsToSuccess = 0.2f;
// `WinSoon(15)` can open up to 16 timers, the first one and 15 delays, so a win comes at most
// about 3.2 seconds after the goal was met.
constexpr int kMostDelays = 15;  // 3 seconds
constexpr int kCoins = 102;      // an `objectType`
constexpr int kWaitsInGarden = 92400014;

constinit ChapterState chapterStatus = None;
// True from the moment the goal is seen until `ForgetGoal`. Meanwhile it stops a second win timer
// and blocks a failure.
constinit bool isGoalMet = false;
constinit OwnedTimer successTimer;
// Shared by all attempts to enter, so that a second tap can be ignored while the first one waits
// for its answer.
constinit Request<> entering;

void ForgetGoal() {
    isGoalMet = false;
    successTimer = {};
}

/// Ends the run after a moment. While the player's purifying powers are in flight, delays this up to `delaysLeft`
/// times, because the land that they cure may complete a task.
void WinSoon(int delaysLeft) {
    successTimer = TimerMgr::OpenOneTimerWithSecond(kSecondsToSuccess, [delaysLeft] {
        // The list is checked again each time the timer fires. When no delays are left, the win
        // goes ahead even if powers are still in flight.
        if (delaysLeft > 0 && !MapMgr::purificationList().empty()) return WinSoon(delaysLeft - 1);
        QitianleModel::UpdateTaskProGress(Qitianle_TaskType::LevelFinish, 1, 0);
        ChapterModel::SetChapterStatus(ChapterSuccess);
    });
}

void TestGoal() {
    // The state is tested first, so a goal reached during a pause does not count yet.
    // `SetChapterStatus` calls this again when the run resumes.
    if (chapterStatus != ChapterRun || isGoalMet || !ChapterModel::IsGoalOnBoard()) return;
    isGoalMet = true;
    WinSoon(kMostDelays);
}

void TapCoins() {
    for (MapObject* heap : MapMgr::GetMapObjectEntityListType(kCoins)) {
        // Heaps on land that is not yet purified are left alone.
        if (!heap->IsPurified()) continue;
        DataConvert::ClearAllList();
        heap->ClickOutPut();
    }
}

/// Collects the coins on the board and in trophy balls, because the player can no longer tap them.
void CollectCoins() {
    TapCoins();  // first, so that the contents of the balls find room
    for (MapObject* ball : MapMgr::GetBothMapObjectEntityByObjectType()) {
        // An object's id holds its type in front of the last two digits: 10203 / 100 = 102, a
        // coin. One coin is enough to open the whole ball.
        const bool hasCoins =
            std::ranges::any_of(ball->IncludedObjectList(), [](int id) { return id / 100 == kCoins; });
        if (hasCoins) ball->OnTrophyBallClick();
    }
    // Picks up the coins that the opened balls have just dropped on the board.
    TapCoins();
}

void KeepBestStars(LocalChapterInfo& info) {
    const int stars = TaskModel::ChapterGetStarCount();
    // Only an improvement counts. With a record of 1 star and a result of 3, the player gains 2
    // stars and the record becomes 3. A repeat with 3 or fewer adds nothing.
    if (stars <= info.str_count) return;
    PlayerModel::ChangePlayerData(PlayerDataType::TaskStar, stars - info.str_count);
    info.str_count = stars;
}

void GiveStageChest(int chestId) {
    // The chest travels inside a new trophy ball. The same ball goes to `ReportHome` and, as an
    // added floating object, to the server.
    const auto ball = TrophyBallMgr::GetNewTrophyBallData(chestId);
    GameProto::Update_floating_event event;
    *event.mutable_floating_object() = DataConvert::GetMapObjectData(*ball);
    event.set_type(GameProto::UPDATE_FLOATING_TYPE_ADD);
    TrophyBallMgr::ReportHome(ball);
    NetMgr::CacheSend(CmdProto::GameSerUpdateFloating, event, MapMode::Normol);
    // not a toast: that would sound like an error
    AnimMgr::PlaySecondLevelTip(Format(L10NMgr::GetText(kWaitsInGarden), NameOfObject(chestId)));
}

void CountTowardsStageChest(LocalChapterInfo& info, int chestId) {
    ++info.chest_stage_count;
    // With 3 passes needed, a count of 2 becomes 3, the stage moves on, the count restarts at 0
    // and the chest is given. An id below 1 means that there is no chest; the passes are still
    // counted.
    if (chestId < 1 || info.chest_stage_count < info.PassesForStageChest()) return;
    // The stage stops rising at the number of stages, but the chest is still given on later
    // rounds.
    if (info.chest_stage < std::ssize(ChapterModel::stages)) ++info.chest_stage;
    info.chest_stage_count = 0;
    GiveStageChest(chestId);
}

void Describe(const LocalChapterInfo& info, GameProto::Chapter_info& message) {
    message.set_finish_count(info.pass_count);
    message.set_star_count(info.str_count);
    message.set_fastest_time(info.fastest_pass_time);
    message.set_highest_score(info.maximum_pass_count);
    message.set_box_stage(info.chest_stage);
    message.set_stage_count(info.chest_stage_count);
    message.set_finish_mission_count(info.chest_stage_count);
}

void AddSettlement(GameProto::Finish_level_event& event) {
    if (const auto& chest = ChapterModel::chestData) {
        Debug::Log("有宝箱 可以给服务器发送宝箱数据");
        event.set_config_index(chest->id);
        event.set_box_id(chest->outputIndex);
    }
    const std::vector<int> rewards = ChapterModel::SelectedRewards();
    // Without selected rewards, neither a ball nor the spent diamonds are added to the message.
    // The chest above is independent of this.
    if (rewards.empty()) return;
    GameProto::Map_object_data& ball = *event.add_floating_list();
    ball.set_id(TrophyBallMgr::GetTrophyBallID(rewards));
    for (const int id : rewards) ball.add_include_objects()->set_id(id);
    event.set_spend_diamond(ChapterModel::buyRewaredDiamondCount);
}

void EndMidway() {
    // Set directly, without `SetChapterStatus`, so no state change notice is raised. Handlers of
    // the notice below already see `ChapterEnd`.
    chapterStatus = ChapterEnd;
    ChapterModel::Event_ChapterEventNotice(ChapterEventType::CacheChapter);
}

}  // namespace

// --- the state

ChapterState ChapterModel::ChapterStatus() {
    return chapterStatus;
}

void ChapterModel::SetChapterStatus(ChapterState state) {
    // A met goal cannot be lost: if the time runs out while the win timer is still waiting, the
    // failure is ignored. The second test covers the time after the win, when the flag has been
    // cleared again.
    if (state == ChapterFailed && (isGoalMet || chapterStatus == ChapterSuccess)) return;
    if (state == ChapterSuccess || state == InChapterScene || state == ChapterScelet) ForgetGoal();
    // Stored before any notice, so that handlers which ask for the state get the new one.
    chapterStatus = state;
    OwnBoard::SaveSoon();
    Event_ChapterStateChangeNotice(state);
    if (state == ChapterFailed) {
        Event_ChapterEventNotice(ChapterEventType::ExitChapter);
        LeafMgr::RemoveWindGameData();
        LocalCache::SaveChapterData(false);
    } else if (state == ChapterSuccess) {
        LeafMgr::RemoveWindGameData();
        // Must come before the exit notice, because that notice ends the run in `TaskModel`, and
        // the stars of this run are still read from there.
        ChapterChallengeSucceed();
        Event_ChapterEventNotice(ChapterEventType::ExitChapter);
        LocalCache::SaveChapterData(false);
    } else if (state == InChapterScene) {
        Event_ChapterEventNotice(ChapterEventType::InChpater);
    } else if (state == ChapterRun) {
        TestGoal();  // a merge may have met the goal during the pause
    }
    Debug::LogFormat("关卡中的内在状态值目前为 ：{0}", boost::describe::enum_to_string(state, ""));
}

// Clears the run silently: no notice is raised, so listeners are not told about the change to
// `None`.
void ChapterModel::ForgetRun() {
    ForgetGoal();
    chapterStatus = None;
    selectRewaredDict().clear();
    buyRewaredDiamondCount = 0;
    chestData = nullptr;
}

// --- the tasks of the run

void TaskModel::Response_LevelGetScore(int, int, int difference) {
    RecordOperateWithTaskType(TaskType::GetScore, difference);
}

void TaskModel::Response_LevelEnterQuit(ChapterEventType type) {
    // `EndRun` receives true when the player left midway and false after a win or a failure. The
    // notice for entering is ignored.
    if (type != ChapterEventType::InChpater) EndRun(type == ChapterEventType::CacheChapter);
}

// These subscribe during static initialization and stay for the whole program. That works because
// the events are `constinit` and thus exist before any such listener is built.
static const Listener scores{ChapterModel::Event_ChapterScoreChange, &TaskModel::Response_LevelGetScore},
    ends{ChapterModel::Event_ChapterEventNotice, &TaskModel::Response_LevelEnterQuit};

// --- entering a chapter

void ChapterModel::ChapterSceneInChapterScene(int level) {
    if (entering.IsWaiting()) return;
    // Set before the message is filled, because the values below are read for the current chapter.
    CurrentChapterIndex = level;
    GameProto::Start_level_event event;
    event.set_level(level);
    event.set_exit_halfway_count(CurrentChapterInfo().continuous_cache_count);
    event.set_need_ap_count(CurrentChapterNeedAp());
    UnansweredStart::Send(entering, event,
                          Awaited([](const Answer<>& answer) { InChapterCallBack(answer.isSucceed); }));
}

void ChapterModel::InChapterCallBack(bool isSucceed) {
    // The cost is taken only after the server has accepted the start. A refused start changes
    // neither the player's strength nor the windows.
    if (!isSucceed) return;
    const int cost = CurrentChapterStartAp();
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentPhysicalStrength, -cost);
    TDGAModel::UserDefineEvent(SelfEvent::AP_USE_POINT_COUNT, TextOf(cost));
    UIMgr::HideUI("ChapterSelectUI");
    UIMgr::ShowUI("ChapterSceneUI");
}

// --- the win

void ChapterModel::CheckGameSucceed() {
    TestGoal();
    // Raised whether or not the goal is met.
    Event_ChapterFinishTip();
}

bool ChapterModel::IsGoalMet() {
    return isGoalMet;
}

bool ChapterModel::IsGoalOnBoard() {
    const auto row = CurrentLevelData();
    if (!row || !IsIn(GameState::LevelModel)) return false;
    const int count = MapMgr::GetMapObjectEntityCountByID(row->finishCondition);
    // The first test keeps an empty board from winning when `needCount` is 0. With a `needCount`
    // of 3, two objects are not enough and three are.
    return count > 0 && count >= row->needCount;
}

void ChapterModel::ChapterChallengeSucceed() {
    LocalChapterInfo* info = FindChapterInfo(CurrentChapterIndex);
    if (!info) return;
    CollectCoins();
    LeagueModel::UpdateTask(TaskType::AnyChapterPass, 1);
    ++info->pass_count;
    // Challenges get their star and stage reward in the settlement window.
    if (!IsChallengeChaper()) {
        KeepBestStars(*info);
        CountTowardsStageChest(*info, CurrentLevelData()->stageReward);
    }
    const int seconds = std::max(TimerCount(), 1);  // at least 1, because 0 means that there is no record yet
    // A run of 95 seconds replaces a record of 120, while one of 130 leaves it unchanged.
    if (info->fastest_pass_time == 0 || seconds < info->fastest_pass_time) info->fastest_pass_time = seconds;
    // A finished run must not be continued later, so its saved board is dropped.
    info->ClearSnapshot();
    // Sent after the record has been updated, so that the report carries the new counts. The
    // settlement is left out here.
    ChapterSucceedSendServer(false);
    // Without a handler for the first completion, the analytics event below is not sent either.
    if (info->pass_count != 1 || !Event_ChapterFirstTimeComplete.HasHandlers()) return;
    Event_ChapterFirstTimeComplete();
    TDGAModel::UserDefineEvent(SelfEvent::LEVEL_FIRST_FINISHED, TextOf(CurrentChapterIndex));
}

// --- reports

void ChapterModel::ChapterSucceedSendServer(bool isSelectReward) {
    GameProto::Finish_level_event event;
    event.set_level(CurrentChapterIndex);
    Describe(CurrentChapterInfo(), *event.mutable_chapter_info());
    if (isSelectReward) AddSettlement(event);
    NetMgr::CacheSend(CmdProto::FinishLevel, event, MapMode::Normol);
}

// The argument is not used: each report has the same type and differs only in the level.
void ChapterModel::SendServerChapterAction(int) {
    GameProto::Report_level_action_event event;
    event.set_level(CurrentChapterIndex);
    event.set_type(GameProto::LEVEL_ACTION_TYPE_MISSION);
    NetMgr::CacheSend(CmdProto::ReportLevelAction, event, MapMode::Normol);
}

// --- leaving a chapter

void ChapterModel::ChapterSceneInChapterBilling() {
    const bool isConnected = NetMgr::GetClientState() == SocketState::Connected;
    // Without a connection, the settlement opens on top of whatever windows are open.
    if (isConnected && UIMgr::IsOpen("ChapterSceneUI")) UIMgr::BackwardToUI("ChapterSceneUI");
    UIMgr::ShowUI("ChapterBillingPageUI");
}

void ChapterModel::ChapterSceneBackBaseCamp() {
    UIMgr::HideUI("ChapterSceneUI");
    UIMgr::ShowUI("MainUI");
    // Last, so that the handlers of the notice run when the windows have already been swapped.
    EndMidway();
}

void ChapterModel::ChapterSceneBackChapterSelect() {
    UIMgr::HideUI("ChapterSceneUI");
    UIMgr::ShowUI("ChapterSelectUI");
    EndMidway();
}
