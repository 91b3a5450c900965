#include "core/app/feature_reset.h"
#include "features/plunder/chosen_opponent.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"

void FeatureReset::Plunder(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) {
        // End both kinds of search, even if the reply has arrived: the player has not paid yet. The search during a
        // raid is repeated after reconnecting.
        ChosenOpponent::Cancel();
        if (auto* window = PlunderInProgressUICtrl::Instance()) window->PostponeSearch();
        // End the slow motion, or the game would still be slow after reconnecting.
        PlunderMgr::EndSlowMotion();
    }
    if (moment == ResetMoment::Reload) {
        PlunderInProgressModel::RefreshDataOnDropped();
        PlunderInProgressModel::SaveRunningRaid();
        // Close these windows, because a reload may leave them without buttons or with pointers to deleted creatures.
        for (const char* window : {"PlunderSettlementUI", "SegmentChangeUI", "PlunderUI", "PlunderInProgressUI"}) {
            if (UIMgr::IsOpen(window)) UIMgr::HideUI(window);
        }
    }
    if (moment == ResetMoment::SignOut) PlunderInProgressModel::ClearOnDroppedMsg();
}
