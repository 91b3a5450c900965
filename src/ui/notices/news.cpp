#include "ui/notices/news.h"

#include <algorithm>
#include <vector>

#include "engine/input/pointer.h"
#include "features/tutorial/tutorial_model.h"
#include "map/board/map_mgr.h"
#include "ui/rewards/reward_popup.h"
#include "ui/windows/ui_mgr.h"

namespace {

std::vector<void (*)()>& Waiting() {
    static std::vector<void (*)()> news;
    return news;
}

bool IsPlayerFree() {
    const UIBase* top = UIMgr::CurrentUI();
    return top && top->Name() == "MainUI" && top->Object().IsActiveInTree() && !MapMgr::isMapInitializeLoading &&
           !PrimaryPointer::IsHeld() && !RewardPopup::IsAnyShown() && !TutorialModel::HasAnyNotCompletedTutorial();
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
