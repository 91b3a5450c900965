#include "core/app/feature_reset.h"
#include "core/app/login_state.h"
#include "features/battle/league_war_model.h"
#include "features/battle/world_war_mgr.h"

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

void FeatureReset::Battle(ResetMoment moment) {
    if (moment == ResetMoment::Reload || (moment == ResetMoment::ConnectionLost && !GoesOn())) EndBattle();
}
