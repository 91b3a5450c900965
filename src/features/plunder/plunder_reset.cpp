#include "account/login/login_ui_model.h"
#include "core/app/feature_reset.h"
#include "features/league/league_war_model.h"
#include "features/plunder/chosen_opponent.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/world_war_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {

/// Returns true if the battle continues after a silent reconnect. A challenge does, because it has been paid for. A war
/// against the alliance's boss does not: it costs nothing until it ends, so the player can simply start another one.
bool GoesOn() {
    using enum DisconnectStatus;
    const DisconnectStatus status = LoginUIModel::StatusWhenDisconnected;
    const bool isSilent = status == NormalPlayGaming || status == AppStayTooLongInBackground;
    return isSilent && LeagueWarModel::type == BattleType::PlunderBattle;
}

void EndBattle() {
    auto* battle = WorldWarMgr::Instance();
    if (!battle) return;
    battle->AbnormalDisconnectionInit();
    battle->Recovery();
}

}  // namespace

void FeatureReset::Plunder(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) {
        ChosenOpponent::Cancel();
        // End the slow motion, or the reconnect would restore it, even after a reload.
        PlunderMgr::EndSlowMotion();
        if (!GoesOn()) EndBattle();
    }
    if (moment == ResetMoment::Reload) {
        EndBattle();
        PlunderInProgressModel::RefreshDataOnDropped();
        PlunderInProgressModel::SaveRunningRaid();
        // Close these windows: a reload kills the animations that reveal their buttons, and deletes the creatures that
        // the line-up editor refers to.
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
