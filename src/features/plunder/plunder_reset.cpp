#include "core/app/feature_reset.h"
#include "features/plunder/chosen_opponent.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/world_war_mgr.h"
#include "ui/windows/ui_mgr.h"

void FeatureReset::Plunder(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) {
        ChosenOpponent::Cancel();
        if (auto* battle = WorldWarMgr::Instance()) {
            battle->AbnormalDisconnectionInit();
            battle->Recovery();
        }
    }
    if (moment == ResetMoment::Reload) {
        PlunderInProgressModel::RefreshDataOnDropped();
        // Their buttons come with motions that a reload kills, and the line-up editor holds creatures that it drops.
        for (const char* window : {"PlunderSettlementUI", "SegmentChangeUI", "PlunderUI"}) {
            if (UIMgr::IsOpen(window)) UIMgr::HideUI(window);
        }
    }
    if (moment == ResetMoment::SignOut) {
        PlunderUIModel::Forget();
        PlunderArenaUIModel::Forget();
        PlunderBattleCombatRecordModel::Forget();
        PlunderInProgressModel::ClearOnDroppedMsg();
    }
}
