#include "core/app/feature_reset.h"
#include "features/plunder/chosen_opponent.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/world_war_mgr.h"
#include "ui/windows/ui_mgr.h"

void FeatureReset::Plunder(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) {
        ChosenOpponent::Cancel();
        PlunderMgr::EndSlowMotion();  // the reconnect would bring it back, also after a reload
        if (auto* battle = WorldWarMgr::Instance()) {
            battle->AbnormalDisconnectionInit();
            battle->Recovery();
        }
    }
    if (moment == ResetMoment::Reload) {
        PlunderInProgressModel::RefreshDataOnDropped();
        PlunderInProgressModel::SaveRunningRaid();
        // Their buttons come with motions that a reload kills, and the line-up editor holds creatures that it drops.
        for (const char* window : {"PlunderSettlementUI", "SegmentChangeUI", "PlunderUI", "PlunderInProgressUI"}) {
            if (UIMgr::IsOpen(window)) UIMgr::HideUI(window);
        }
    }
    if (moment == ResetMoment::SignOut) {
        PlunderUIModel::Forget();
        PlunderArenaUIModel::Forget();
        PlunderInitialPromptUIModel::Forget();
        PlunderBattleCombatRecordModel::Forget();
        PlunderInProgressModel::ClearOnDroppedMsg();
        PlunderInProgressModel::unansweredReport = nullptr;
    }
}
