#include "core/app/feature_reset.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"

void FeatureReset::Tutorial(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) {
        TutorialModel::HideAllSteps();  // a hand that points through the cover of a reconnect would mislead
        return TutorialMgr::DisconnectAdjustIndex();
    }
    TutorialMgr::RestInitValue();
    if (moment == ResetMoment::Reload) return;
    TutorialMgr::ForgetSentProgress();
    if (moment != ResetMoment::SignOut) return;
    // The steps stay until the next login replaces them, since windows ask for them before it.
    TutorialModel::HideAllSteps();
    TutorialMgr::SetMSGuideArrow(nullptr);
    TutorialMgr::SetMSShopUnLockGuideArrow(nullptr);
    TutorialMgr::PlunderExit = false;
    TutorialMgr::PlunderFightingValue = -1;
}
