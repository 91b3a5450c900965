// What keeps windows and notices waiting that open by themselves.

#include <algorithm>

#include "engine/base/listener.h"
#include "features/tutorial/steps/tutorial_ui_data.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "ui/notices/news.h"
#include "ui/pools/pool_mgr_notice_tip_item.h"

namespace {

// The order matters: the window is looked up and read only for a section that is showing a step.
bool ShowsLesson(TutorialSection section) {
    return TutorialUIModel::ShowsStep(section) &&
           TutorialUIModel::WindowOf(section)->tutorialUiType == TutorialUIType::Mandatory;
}

/// True during a lesson that the player must follow. Optional hints don't count.
bool IsInLesson() {
    // Either source is enough. The sections are searched only when TutorialMgr reports that its
    // tutorial is over.
    return !TutorialMgr::CheckShowTutorialOver() ||
           std::ranges::any_of(AllTutorialSections(), &ShowsLesson, &NamedSection::section);
}

// Listeners share one flag, and |= can only raise it, so a reason found by another listener is
// kept. The camera is not asked while the map is loading.
const Listener kBusy{Event_IsPlayerBusy, [](bool& isBusy) {
                         isBusy |= MapMgr::isMapInitializeLoading || CameraGestureMgr::Instance()->isCameraMoving ||
                                   MapMgr::IsPurifying() || IsInLesson();
                     }};

// Notices wait until this tutorial is complete. Here too the flag is only raised, never cleared.
const Listener kFirstLessons{
    PoolMgr_NoticeTipItem::Event_MustWait,
    [](bool& mustWait) { mustWait |= !GuideProgress::IsTutorialComplete(TutorialSection::NewMandatory_FiveNerge); }};

}  // namespace
