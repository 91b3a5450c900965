#include "features/league/league_war_model.h"

LeagueWarModel* LeagueWarModel::Instance() {
    return nullptr;  // STUB
}
void LeagueWarModel::AbnormalDisconnectionInit(bool) {}  // STUB

constinit LeagueWarProgressState LeagueWarModel::state = LeagueWarProgressState::Null;
constinit BattleType LeagueWarModel::type = BattleType::None;

bool LeagueWarModel::IsLeagueFightingCombat(const MapObject&) {
    return false;  // STUB
}

bool LeagueWarModel::IsLeagueBoss(const MapObject&) {
    return false;  // STUB
}
