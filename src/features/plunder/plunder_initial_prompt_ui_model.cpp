#include "features/plunder/plunder_initial_prompt_ui_model.h"

constinit bool PlunderInitialPromptUIModel::showPlunderInitialPromptUI = false;
constinit std::vector<Point> PlunderInitialPromptUIModel::pointList;

bool PlunderInitialPromptUIModel::ClearPlunderMapGrid(Point) {
    return false;
}
