#include "features/league/league_war_model.h"

LeagueWarModel* LeagueWarModel::Instance() {
    return nullptr;
}
void LeagueWarModel::AbnormalDisconnectionInit(bool) {}
