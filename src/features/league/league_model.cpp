#include "features/league/league_model.h"

int LeagueModel::HPLevel() {
    return 0;
}
int LeagueModel::AttackLevel() {
    return 0;
}
int LeagueModel::GetTechnologyAddOn(int, int) {
    return 0;
}
