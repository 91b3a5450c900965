/*
 * Turns the brick-breaker's activity configuration into an entry in the activity list, and turns
 * recorded victories into rewards and progress. When the configuration arrives, the refresh
 * handler stores the game's id, lists the activity if the player qualifies, and starts a timer
 * that stops an open game at the end. A victory enters through `TakeVictory`, which grants the
 * reward first and then lets `GameInitForServer` raise the score. That order matters, because both
 * the reward row and the victory window read the score from before the win.
 */
#include "features/hit_brick/hit_brick_game_model.h"

#include <algorithm>

#include "account/platform/zorv_game_call_native.h"
#include "account/web/server_choice.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/festival/month_activity_over_ui.h"
#include "features/hit_brick/hit_brick_activity_ui.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "features/hit_brick/hit_brick_game_mgr.h"
#include "features/hit_brick/hit_brick_windows.h"
#include "protocol/messages.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<HitBrickGameModel>;

namespace {
constexpr int kOverTitle = 32600014, kOverContent = 32600015, kOverButton = 32600016;
constexpr int kLevelToAskAgain = 15;

bool IsOffered() {
    return HitBrickGameModel::IsShowHitBrickGame(PlayerModel::Data().Level(),
                                                 ZorvGameCallNative::GetAppVersionNumber());
}

bool IsRunning() {
    return HitBrickActivityUIModel::RewardEndTime() > TimerMgr::GetSeconds();
}

// Uses the last converted entry, or a default message if there are none. The new activity replaces
// an older one with the same id, so repeated refreshes don't list the game twice.
void PutIntoActivityList() {
    const auto entries = HitBrickActivityUIModel::AD_Game_data2Base_data();
    const auto activity = std::make_shared<ActivityTaskData>();
    activity->Init(entries.empty() ? GameProto::Activity_base_data() : entries.back());
    activity->SetShowReDot(false);
    const int id = activity->OnlyId();
    // The callback captures only the id, so the timer doesn't keep the activity object alive.
    activity->activtyLifeTimer = OpenOneTimerUntil(HitBrickActivityUIModel::RewardEndTime(),
                                                   [id] { HitBrickGameModel::ActivityHitBrickTimerFinish(id); });

    // The older entry must leave both lists and lose its timer. Otherwise it would still be shown,
    // or its timer could end the activity that replaces it.
    if (const auto older = ActivityTaskUIModel::GetOneActivity(id)) {
        older->ClearTimer();
        std::erase(ActivityTaskUIModel::untimedActivityData, older);
        std::erase(ActivityTaskUIModel::allActivityData, older);
    }
    ActivityTaskUIModel::untimedActivityData.insert(ActivityTaskUIModel::untimedActivityData.begin(), activity);
    ActivityTaskUIModel::allActivityData.push_back(activity);
    ActivityTaskUIModel::Event_ActivitiesReplaced();  // updates the activity window if it is open
}

/// Grants the reward of the level that was just won. Returns the popup that shows the reward, or null.
GetObjectUICtrl* GrantReward() {
    const GameProto::Ad_games_config* game = HitBrickActivityUIModel::BlockGame();
    // The number of cleared levels is also the zero-based row of the level just won: with 3 levels
    // cleared, the win is level 4 and its reward is row 3.
    const int row = HitBrickGameModel::NowPlayerScore;
    if (!game || row >= game->rewards_size()) {
        Debug::LogErrorFormat("the brick-breaker has no reward row {0}", row);
        return nullptr;
    }
    const auto& items = game->rewards(row).list();
    return items.empty() ? nullptr : ComUtil::AddPlayerData({items.begin(), items.end()}, true, false);
}
}  // namespace

void HitBrickGameModel::Created() {
    HitBrickActivityUIModel::Event_DictRefresh.Add(this, &HitBrickGameModel::EventDicRefreshHandler);
    PlayerModel::Data().Event_LevelChanged.Add(this, &HitBrickGameModel::EventAddActivityLevelHandler);
}

bool HitBrickGameModel::IsShowHitBrickGame(int nowLevel, std::string_view nowVersion) {
    const GameProto::Ad_games_config* game = HitBrickActivityUIModel::BlockGame();
    // `std::cmp_greater_equal` compares the values correctly even if one type is signed and the
    // other unsigned.
    return game && std::cmp_greater_equal(nowLevel, game->min_level()) &&
           ServerChoice::VersionCompare(nowVersion, game->min_version());
}

void HitBrickGameModel::EventAddActivityLevelHandler() {
    // The test is for equality, so the level changes after level 15 don't request the
    // configuration again.
    if (PlayerModel::Data().Level() == kLevelToAskAgain && IsOffered())
        HitBrickActivityUIModel::RequestActivityConfig();
}

void HitBrickGameModel::EventDicRefreshHandler() {
    const GameProto::Ad_games_config* game = HitBrickActivityUIModel::BlockGame();
    if (!game) return;
    // The id is stored even if the activity has ended. The end timer below depends only on the
    // running time, while the list entry also needs the player's level and app version.
    HitBrickGameId = static_cast<int>(game->id());
    if (!IsRunning()) return;
    if (IsOffered()) PutIntoActivityList();
    GetDurationTimer();
}

void HitBrickGameModel::GetDurationTimer() {
    if (!IsRunning()) return;
    timerIndex = OpenOneTimerUntil(HitBrickActivityUIModel::RewardEndTime(), [] {
        // The manager is first created when the game's window is shown, so this check also keeps
        // the next line from using an instance that doesn't exist yet.
        if (!UIMgr::IsOpen("HitBrickGameUI")) return;
        HitBrickGameMgr::instance->StopObject();
        ShowActivityOver();
    });
}

void HitBrickGameModel::ShowActivityOver() {
    auto* notice = UIMgr::ShowUI<MonthActivityOverUI>("MonthActivityOverUI");
    if (!notice) return;
    notice->SetEventTemplateOverDetail(L10NMgr::GetText(kOverTitle), L10NMgr::GetText(kOverContent),
                                       L10NMgr::GetText(kOverButton), HitBrickGameMgr::BackToMainWindow);
}

void HitBrickGameModel::ActivityHitBrickTimerFinish(int onlyId) {
    ActivityTaskUIModel::ActivityTimeOver(onlyId);
}

void HitBrickGameModel::GameInitForServer(int RewardIndex, int /*TotalScore*/) {
    // Values outside the range are clamped: -1 becomes 0, and 12 becomes 10, which also marks the
    // game as complete. The event comes last, so listeners see both fields updated.
    NowPlayerScore = std::clamp(RewardIndex, 0, kLevels);
    IsCompleteHitBrickGame = NowPlayerScore == kLevels;
    Event_ScoreAdd();
}

void HitBrickGameModel::TakeVictory(int level) {
    // Makes repeated reports harmless. With 3 levels cleared, a report for level 4 is accepted and
    // raises the score to 4; a second report for level 4 then differs from `NextLevel`, which is
    // 5, and is ignored.
    if (level != NextLevel()) return;
    if (UIMgr::IsOpen("HitBrickGameUI")) return RewardRecieve();
    GrantReward();
    GameInitForServer(level, level);
    HitBrickActivityUI::InitIfMade();  // the player may be looking at the page
}

void HitBrickGameModel::RewardRecieve() {
    // If the player is already playing the same level again, stop that game, or winning it would count for the next
    // level.
    HitBrickGameMgr::isBegin = false;
    HitBrickGameMgr::instance->StopObject();
    GetObjectUICtrl* popup = GrantReward();
    // If the window can't be shown, the reward is already granted and the score still advances
    // below.
    if (auto* victory = UIMgr::ShowUI<HitBrickGameVectoryUICtrl>("HitBrickGameVectoryUI"))
        victory->ShowButtonAfter(popup);
    GameInitForServer(NextLevel(), NextLevel());
}
