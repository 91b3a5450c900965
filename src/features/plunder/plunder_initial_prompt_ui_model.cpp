#include "features/plunder/plunder_initial_prompt_ui_model.h"

#include "features/plunder/plunder_battle_combat_record_model.h"

void PlunderInitialPromptUIModel::LoadDataFromServer(const GameProto::Plunder_data& data) {
    PlunderBattleCombatRecordModel::LoadPlunderBattleCombatDefenceData(data);  // STUB: and nothing else yet
}

int PlunderInitialPromptUIModel::PlunderFreeTimes() {
    return 0;  // STUB
}
void PlunderInitialPromptUIModel::DelPlunderFreeTimes() {}  // STUB
float PlunderInitialPromptUIModel::ShieldTimeLeft() {
    return 0;  // STUB
}
void PlunderInitialPromptUIModel::BreakTheShield() {}  // STUB

constinit bool PlunderInitialPromptUIModel::showPlunderInitialPromptUI = false;
constinit std::vector<Point> PlunderInitialPromptUIModel::pointList;

bool PlunderInitialPromptUIModel::ClearPlunderMapGrid(Point) {
    return false;  // STUB
}
