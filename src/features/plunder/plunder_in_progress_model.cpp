#include "features/plunder/plunder_in_progress_model.h"

void PlunderInProgressModel::InitData(bool) {}  // STUB

void PlunderInProgressModel::RefreshDataOnDropped() {}  // STUB

constinit PlunderInProgressUIState PlunderInProgressModel::PlunderProgressState =
    PlunderInProgressUIState::ObservationPeriod;

std::pair<int, int> PlunderInProgressModel::GetTheTechnologyAddonOfLooted() {
    return {};  // STUB
}
