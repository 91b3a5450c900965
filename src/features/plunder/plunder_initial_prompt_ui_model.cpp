#include "features/plunder/plunder_initial_prompt_ui_model.h"

void PlunderInitialPromptUIModel::LoadDataFromServer(const GameProto::Plunder_data&) {}  // STUB

constinit bool PlunderInitialPromptUIModel::showPlunderInitialPromptUI = false;
constinit std::vector<Point> PlunderInitialPromptUIModel::pointList;

bool PlunderInitialPromptUIModel::ClearPlunderMapGrid(Point) {
    return false;  // STUB
}
