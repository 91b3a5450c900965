#include "ui/notices/news.h"

#include <algorithm>
#include <vector>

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

/// True if a lesson requires the player to follow it. Hands that only point somewhere don't count, because the player
/// may ignore them for days.
bool IsInLesson() {
    return !TutorialMgr::CheckShowTutorialOver() ||
           std::ranges::any_of(AllTutorialSections(), &ShowsLesson, &NamedSection::section);
}

bool IsPlayerFree() {
    const UIBase* top = UIMgr::CurrentUI();
    return top && top->Name() == "MainUI" && top->Object().IsActiveInTree() && !MapMgr::isMapInitializeLoading &&
           !CameraGestureMgr::Instance()->isCameraMoving && !MapMgr::IsPurifying() && !PrimaryPointer::IsHeld() &&
           !RewardPopup::IsAnyShown() && !IsInLesson();
}

/// The player must be free for this long. A shorter time would not do: there are also a few free frames when one window
/// leads to the next or to a guide's hand.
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
