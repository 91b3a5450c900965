#pragma once

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "features/activities/activity_task_ui.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/hit_brick/hit_brick_activity_ui_model.h"
#include "game/game.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace GameProto {
enum ACTIVITY_TYPE : int;
}

/// A game for the tests of activities. By default, the player's level is high enough for them.
class ActivitiesGame : public Game {
protected:
    explicit ActivitiesGame(bool isVeteran = true) : Game({.isVeteran = isVeteran}) {}

    static int Gems() { return PlayerModel::Data().CurrentGem(); }
    static int Gold() { return PlayerModel::Data().CurrentGold(); }
    static long CountInBalls(int id) { return std::ranges::count(InBalls(), id); }

    /// Waits for the brick-breaker's offer, which is fetched separately from a web service.
    static void UntilBricksAreOffered() {
        Until("the brick-breaker's offer", [] { return HitBrickActivityUIModel::BlockGame() != nullptr; });
    }
    static void OpenHub(const std::string& tab = "activityTaskButton") {
        Press("activityButton");
        Press(tab);
    }
    static void CloseHub() {
        Press("AllActivityUI/closeButton");
        WaitForWindow("MainUI");
    }
    /// Taps the row of the first activity of this type.
    static ActivityTaskUIModel::Activity Choose(GameProto::ACTIVITY_TYPE type) {
        const auto& list = ActivityTaskUIModel::untimedActivityData;
        const auto found = std::ranges::find(list, type, [](const auto& each) { return each->Data().activity_type(); });
        if (found == list.end()) throw std::runtime_error("no such activity is open");
        const auto activity = *found;
        Press(Row(static_cast<int>(found - list.begin()), "activityList"), "choiceButton");
        return activity;
    }

    static bool ShowsPopup() { return CommonObjectMgr::GetObjectCtrl()->Object().IsActive(); }
    /// Closes the popup with the rewards, and the window of a new VIP level that may follow.
    static void ClosePopup() {
        WaitFor("the popup", ShowsPopup, 5);
        Press(CommonObjectMgr::GetObjectCtrl()->Object(),
              IsShown("easterEggsCloseButton") ? "easterEggsCloseButton" : "confirmButton");
        WaitFor("the end of the popup", [] { return !ShowsPopup(); });
        Wait(1);
        if (IsOpen("VIPLevelUpUI")) UIMgr::HideUI("VIPLevelUpUI");
    }
};
