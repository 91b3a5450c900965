#include "features/league/league_model.h"

void LeagueModel::LoadGameDataFromServer() {}

int LeagueModel::HPLevel() {
    return 0;
}
int LeagueModel::AttackLevel() {
    return 0;
}
int LeagueModel::GetTechnologyAddOn(int, int) {
    return 0;
}

void LeagueModel::ServerPush_LeagueRelated(GameProto::Active_push_type, const GameProto::Alliance_response_data&) {}

int LeagueModel::GetOwnerTechnologyAddon(GameProto::Black_tech_type) {
    return 0;
}

void LeagueModel::UpdateTask(TaskType kind, int count) {
    UpdateTask(kind, 0, count);
}

void LeagueModel::UpdateTask(TaskType, int, int) {}
