#include <algorithm>

#include "core/app/feature_reset.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_progress.h"
#include "features/tutorial/tutorial_ui_model.h"

/// Hides all steps during a reconnect, because a hand would point at controls that are covered. Adds the guides of
/// these steps to `UnlockSectionList`, so that the next check shows all of them again, even the locked ones.
static void HideUntilNextCheck() {
    auto& waiting = TutorialModel::UnlockSectionList();
    for (const auto& [section, name] : AllTutorialSections()) {
        if (!TutorialUIModel::IsUIActive(section)) continue;
        TutorialModel::HideCurrentStep(section);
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
    // Keep the steps until the next login replaces them, since windows ask for them before that.
    TutorialModel::HideAllSteps();
    TutorialMgr::SetMSGuideArrow(nullptr);
    TutorialMgr::SetMSShopUnLockGuideArrow(nullptr);
    TutorialMgr::PlunderExit = false;
    TutorialMgr::PlunderFightingValue = -1;
}
