#include "features/league/league_war_model.h"

LeagueWarModel* LeagueWarModel::Instance() {
    return nullptr;
}
void LeagueWarModel::AbnormalDisconnectionInit(bool) {}

constinit LeagueWarProgressState LeagueWarModel::state = LeagueWarProgressState::Null;
constinit BattleType LeagueWarModel::type = BattleType::None;

bool LeagueWarModel::IsLeagueFightingCombat(const MapObject&) {
    return false;
}

bool LeagueWarModel::IsLeagueBoss(const MapObject&) {
    return false;
}
