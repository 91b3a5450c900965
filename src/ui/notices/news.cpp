#include "ui/notices/news.h"

#include <algorithm>
#include <vector>

#include "engine/input/pointer.h"
#include "features/tutorial/tutorial_model.h"
#include "map/board/map_mgr.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/hide_reward_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {

std::vector<void (*)()>& Waiting() {
    static std::vector<void (*)()> news;
    return news;
}

bool IsShown(const Component* popup) {
    return popup && popup->Object().IsActiveInTree();
}

bool IsPlayerFree() {
    const UIBase* top = UIMgr::CurrentUI();
    return IsShown(top) && top->Name() == "MainUI" && !MapMgr::isMapInitializeLoading && !PrimaryPointer::IsHeld() &&
           !IsShown(CommonObjectMgr::GetObjectCtrl()) && !IsShown(CommonObjectMgr::HideRewardUI()) &&
           !TutorialModel::HasAnyNotCompletedTutorial();
}

}  // namespace

void TellWhenFree(void (*tell)()) {
    if (std::ranges::count(Waiting(), tell) == 0) Waiting().push_back(tell);
}

void TellNews() {
    if (Waiting().empty() || !IsPlayerFree()) return;
    const auto tell = Waiting().front();
    Waiting().erase(Waiting().begin());
    tell();
}

void ForgetNews() {
    Waiting().clear();
}
