#include "core/app/feature_reset.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/check_activity_model.h"
#include "map/board/map_mgr.h"
#include "ui/windows/ui_mgr.h"

void FeatureReset::Activities(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    UIMgr::DestoryUI("AllActivityUI");  // it may contain a redeem code that the player has typed
    ActivityTaskUIModel::Event_ActivitiesReplaced();
    CheckActivityModel::Forget();
    if (const auto board = MapMgr::Instance()) board->qitianleHand->SetActive(false);
}
