#include "features/plunder/plunder_in_progress_model.h"

#include "features/plunder/settlement/hurt_information_model.h"

constinit PlunderInProgressUIState PlunderInProgressModel::PlunderProgressState =
    PlunderInProgressUIState::ObservationPeriod;
constinit bool PlunderInProgressModel::StartTiming = false;
constinit std::vector<AbnormalExit> PlunderInProgressModel::abnormalExitList;

void PlunderInProgressModel::InitData(bool) {}  // STUB

float PlunderInProgressModel::ScoreFormula(bool) {
    return 0;  // STUB
}

void PlunderInProgressModel::RefreshDataOnDropped() {}  // STUB

void PlunderInProgressModel::ClearOnDroppedMsg() {
    using enum PlunderInProgressUIState;
    const bool hasFought = PlunderProgressState == BattlePeriod || PlunderProgressState == BattleOverPeriod;
    HurtInformationModel::CanShow = EnemyHasMonster() && hasFought;
    PlunderProgressState = ObservationPeriod;
    abnormalExitList.clear();
    enemyPlayerData.reset();
}
