#include <algorithm>

#include "core/app/feature_reset.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_progress.h"
#include "features/tutorial/tutorial_ui_model.h"

/// A hand that points through the cover of a reconnect would mislead. What was on the screen waits for the next check:
/// a step may be there although nobody has unlocked its guide.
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
    // The steps stay until the next login replaces them, since windows ask for them before it.
    TutorialModel::HideAllSteps();
    TutorialMgr::SetMSGuideArrow(nullptr);
    TutorialMgr::SetMSShopUnLockGuideArrow(nullptr);
    TutorialMgr::PlunderExit = false;
    TutorialMgr::PlunderFightingValue = -1;
}
