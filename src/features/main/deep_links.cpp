/*
 * Opens the window that a link names, provided that the player's level allows it. `GotoUI` looks
 * the name up in `kTargets` and hands the link's number to the function found there.
 * `GotoActivity` needs the list of activities; if that is not loaded yet, it stores the link, and
 * `listLoaded` follows it once the list arrives.
 */
#include "features/main/deep_links.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "core/app/game_config.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/listener.h"
#include "engine/base/parts.h"
#include "features/activities/activity_task_ui.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/all_activity_ui_ctrl.h"
#include "features/league/league_ui_ctrl.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/social/rankings/leaderboard_ui.h"
#include "map/board/map_mgr.h"
#include "map/land/advanced_area_unlock_tip_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"

// While this is true, new links are dropped, not stored for later.
constinit bool DeepLinks::blockDeepLink = false;
// Set together with `pendingActivityParam`. There is room for one waiting link, so a later one
// replaces it.
constinit bool DeepLinks::pendingGotoAcivity = false;
std::string DeepLinks::pendingActivityParam;

namespace {

constexpr int kActivityLevel = 6;

void OpenLeaderboard(int ranking) {
    if (auto* window = UIMgr::ShowUI<LeaderboardUI>("LeaderboardUI")) window->ShowRank(ranking);
}

void OpenChapters(int) {
    UIMgr::HideUI("MainUI");
    UIMgr::ShowUI("ChapterSelectUI");
}

void OpenRaids(int) {
    // The state is set first, so that the window already finds it when it is shown.
    PlunderUIModel::uiState = PlunderUIEnum::PlunderMainUI;
    UIMgr::ShowUI("PlunderUI");
}

void OpenShop(int tab) {
    // Numbers outside the range of `ShopTag` fall back to tab 0, so -1 opens the first tab.
    const bool exists = tab >= 0 && tab <= static_cast<int>(ShopTag::ActivityShop);
    if (auto* window = UIMgr::ShowUI<ShopUICtrl>("ShopUI")) window->RefrshUI(static_cast<ShopTag>(exists ? tab : 0));
}

void OpenLeague(int panel) {
    if (auto* window = UIMgr::ShowUI<LeagueUICtrl>("LeagueUI")) window->ShowPanel(panel);
}

// Opens nothing if the area is unknown or if the player's creatures have less power than it
// requires.
void OpenArea(int areaId) {
    const auto& areas = MapMgr::mapUnlockCacheDict();
    if (!areas.contains(areaId)) return;
    const RowPtr<MapUnlockData> area = areas.at(areaId).data;
    if (MapMgr::biologicalPower < area->count) return;
    if (auto* window = UIMgr::ShowUI<AdvancedAreaUnlockTipUICtrl>("AdvancedAreaUnlockTipUI")) window->InitData(area);
}

/// How a link opens a window, and the level that the player needs for it. Windows that are not in `kTargets` are opened
/// by name, at any level.
struct Target {
    std::string_view window;
    int level;
    void (*open)(int number);
};
constexpr Target kTargets[] = {
    {"MailUI", 6, [](int) { UIMgr::ShowUI("MailUI"); }},
    {"LeaderboardUI", 6, &OpenLeaderboard},
    {"ChapterSelectUI", 5, &OpenChapters},
    {"PlunderUI", 10, &OpenRaids},
    {"ShopUI", 2, &OpenShop},
    {"LeagueUI", 10, &OpenLeague},
    {"AdvancedAreaUnlockTipUI", 0, &OpenArea},
};

void FollowWaitingLink() {
    // Clears the flag before the call, because `GotoActivity` may set it again. It gets a copy of
    // the id, since it may also assign `pendingActivityParam`.
    if (std::exchange(DeepLinks::pendingGotoAcivity, false))
        DeepLinks::GotoActivity(std::string(DeepLinks::pendingActivityParam));
}

const Listener listLoaded{ActivityTaskUIModel::Event_ListLoaded, &FollowWaitingLink};

}  // namespace

// The level is checked before the link is stored, so a link that comes too early in the game is
// dropped. A stored link goes through the same checks again when it is followed.
void DeepLinks::GotoActivity(const std::string& activityId) {
    if (blockDeepLink || PlayerModel::Data().Level() < kActivityLevel) return;
    if (!ActivityTaskUIModel::HasActivityData()) {
        pendingGotoAcivity = true;
        pendingActivityParam = activityId;
        return;
    }
    auto* window = UIMgr::ShowUI<AllActivityUICtrl>("AllActivityUI");
    if (!window) return;
    window->RefreshUI(AllActivityUICtrl::ContentType::ActivityTask, false);
    // If the id is not a number, the window still opens, but no particular activity is selected.
    if (const auto id = ReadNumber<int>(activityId)) window->ActivityTaskContent()->ShowActivity(*id);
}

// Expects a name and an optional number, separated by a comma: "ShopUI,2" opens the shop on tab 2,
// and "ShopUI" alone gives 0.
void DeepLinks::GotoUI(const std::string& nameAndNumber) {
    if (blockDeepLink) return;
    std::string_view rest = nameAndNumber;
    const std::string_view name = TakePart(rest, ",");
    const int number = ReadNumber<int>(TakePart(rest, ",")).value_or(0);
    // players must not open this debug tool
    if (name == "TestChapterUI" && !GameConfig::DebugEnabled()) return;
    const auto* target = std::ranges::find(kTargets, name, &Target::window);
    if (target == std::end(kTargets)) {
        UIMgr::ShowUI(name);
    } else if (PlayerModel::Data().Level() >= target->level) {
        target->open(number);
    }
}
