#include "ui/notices/news.h"

#include <algorithm>
#include <vector>

#include "core/app/player_wait.h"
#include "engine/input/pointer.h"
#include "engine/scene/frame.h"
#include "features/tutorial/steps/tutorial_ui_data.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_progress.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "ui/rewards/reward_popup.h"
#include "ui/windows/ui_mgr.h"

namespace {

std::vector<void (*)()>& Waiting() {
    static std::vector<void (*)()> news;
    return news;
}

bool ShowsLesson(TutorialSection section) {
    return TutorialUIModel::ShowsStep(section) &&
           TutorialUIModel::WindowOf(section)->tutorialUiType == TutorialUIType::Mandatory;
}

/// True during a lesson that the player must follow. Optional hints don't count.
bool IsInLesson() {
    return !TutorialMgr::CheckShowTutorialOver() ||
           std::ranges::any_of(AllTutorialSections(), &ShowsLesson, &NamedSection::section);
}

bool IsPlayerFree() {
    const UIBase* top = UIMgr::CurrentUI();
    return top && top->Name() == "MainUI" && top->Object().IsActiveInTree() && !MapMgr::isMapInitializeLoading &&
           !CameraGestureMgr::Instance()->isCameraMoving && !MapMgr::IsPurifying() && !PrimaryPointer::IsHeld() &&
           !RewardPopup::IsAnyShown() && !IsInLesson() && !PlayerWait::IsOn();
}

/// News that arrives while the player is busy is shown once the player has been free for this long. Shorter pauses
/// occur whenever one window follows another.
constexpr float kPause = 0.5f;  // seconds
constinit double lastBusy = 0;

}  // namespace

void TellWhenFree(void (*tell)()) {
    if (std::ranges::count(Waiting(), tell) == 0) Waiting().push_back(tell);
}

void TellNews() {
    if (Waiting().empty()) return;
    const double now = FrameClock::RealTime();
    if (!IsPlayerFree()) lastBusy = now;
    if (now < lastBusy + kPause) return;
    const auto tell = Waiting().front();
    Waiting().erase(Waiting().begin());
    tell();
}

void ForgetNews() {
    Waiting().clear();
}
