/*
 * Supplies neutral results: levels and add-ons are 0, the list of applicants is empty, and
 * loading, pushes and task updates change nothing.
 */
#include "features/league/league_model.h"

void LeagueModel::LoadGameDataFromServer() {}  // STUB

int LeagueModel::HPLevel() {
    return 0;  // STUB
}
int LeagueModel::AttackLevel() {
    return 0;  // STUB
}
int LeagueModel::GetTechnologyAddOn(int, int) {
    return 0;  // STUB
}

void LeagueModel::ServerPush_LeagueRelated(GameProto::Active_push_type, const GameProto::Alliance_response_data&) {
}  // STUB

int LeagueModel::GetOwnerTechnologyAddon(GameProto::Black_tech_type) {
    return 0;  // STUB
}

void LeagueModel::UpdateTask(TaskType kind, int count) {
    UpdateTask(kind, 0, count);
}

void LeagueModel::UpdateTask(TaskType, int, int) {}  // STUB

const std::vector<std::shared_ptr<LeaguePlayerData>>& LeagueModel::ApplyList() {
    // The list is static because the function returns a reference, which must outlive the call.
    static const std::vector<std::shared_ptr<LeaguePlayerData>> none;
    return none;  // STUB
}
