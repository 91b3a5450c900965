#include "core/app/feature_reset.h"
#include "core/app/login_state.h"
#include "features/league/league_war_model.h"
#include "features/plunder/chosen_opponent.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "features/plunder/window/raid_start.h"
#include "features/plunder/world_war_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {

/// Returns true if the battle view may stay although the connection was lost. This requires that the game reconnects by
/// itself. A challenge continues, because the player has paid for it. Of a battle against a boss, only the result
/// stays.
bool GoesOn() {
    using enum DisconnectStatus;
    const DisconnectStatus status = LoginState::StatusWhenDisconnected;
    const bool isSilent = status == NormalPlayGaming || status == AppStayTooLongInBackground;
    const bool isOver = LeagueWarModel::state == LeagueWarProgressState::Null;
    return isSilent && (isOver || LeagueWarModel::type == BattleType::PlunderBattle);
}

void EndBattle() {
    auto* battle = WorldWarMgr::Instance();
    // If there is no battle, don't reset the time scale: "ReConnectUI" may have stopped the game's time.
    const bool isOn = LeagueWarModel::state != LeagueWarProgressState::Null || WorldWarMgr::IsBattleViewOn();
    if (!battle || !isOn) return;
    battle->AbnormalDisconnectionInit();
    battle->Recovery();
}

}  // namespace

void FeatureReset::Plunder(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) {
        // End both kinds of search, even if the reply has arrived: the player has not paid yet. The search during a
        // raid is repeated after reconnecting.
        ChosenOpponent::Cancel();
        if (auto* window = PlunderInProgressUICtrl::Instance()) window->PostponeSearch();
        // End the slow motion, or the game would still be slow after reconnecting.
        PlunderMgr::EndSlowMotion();
        if (!GoesOn()) EndBattle();
    }
    if (moment == ResetMoment::Reload) {
        EndBattle();
        PlunderInProgressModel::RefreshDataOnDropped();
        PlunderInProgressModel::SaveRunningRaid();
        // Close these windows, because a reload may leave them without buttons or with pointers to deleted creatures.
        for (const char* window : {"PlunderSettlementUI", "SegmentChangeUI", "PlunderUI", "PlunderInProgressUI"}) {
            if (UIMgr::IsOpen(window)) UIMgr::HideUI(window);
        }
    }
    if (moment == ResetMoment::SignOut) {
        PlunderUIModel::Forget();
        RaidStart::enterPlunderInProgressTropy = -1;
        PlunderArenaUIModel::Forget();
        PlunderInitialPromptUIModel::Forget();
        PlunderBattleCombatRecordModel::Forget();
        PlunderInProgressModel::ClearOnDroppedMsg();
        PlunderInProgressModel::unansweredReport = nullptr;
    }
}
