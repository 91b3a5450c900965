#include "features/plunder/plunder_in_progress_model.h"

void PlunderInProgressModel::InitData(bool) {}

void PlunderInProgressModel::RefreshDataOnDropped() {}

constinit PlunderInProgressUIState PlunderInProgressModel::PlunderProgressState =
    PlunderInProgressUIState::ObservationPeriod;

std::pair<int, int> PlunderInProgressModel::GetTheTechnologyAddonOfLooted() {
    return {};
}
