#include <algorithm>

#include "core/app/feature_reset.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"

/// Hides the visible steps when the connection is lost. Adds their guides to `UnlockSectionList`, so that
/// `CheckToShowTutorial` shows the steps again.
static void HideUntilNextCheck() {
    auto& waiting = GuideProgress::UnlockSectionList();
    for (const auto& [section, name] : AllTutorialSections()) {
        if (!TutorialUIModel::IsUIActive(section)) continue;
        GuideProgress::HideCurrentStep(section);
        if (std::ranges::count(waiting, section) == 0) waiting.push_back(section);
    }
}

void FeatureReset::Tutorial(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) {
        HideUntilNextCheck();
        return TutorialMgr::DisconnectAdjustIndex();
    }
    TutorialMgr::RestInitValue();
    if (moment != ResetMoment::SignOut) return;
    // Don't clear the progress here: windows still read it.
    GuideProgress::HideAllSteps();
    TutorialMgr::SetMSGuideArrow(nullptr);
    TutorialMgr::SetMSShopUnLockGuideArrow(nullptr);
}
