#pragma once

#include <utility>

#include "engine/base/event.h"

enum class PlunderInProgressUIState : int {
    ObservationPeriod,
    SafetyPeriod,
    ProbabilityTriggerPeriod,
    BattlePeriod,
    BattleOverPeriod
};

/// The raid that is going on.
class PlunderInProgressModel {
public:
    static constinit inline Event<void(int)> Event_PlunderResult;  // STUB

    static void InitData(bool isFighting);

    /// Stops its clock and records it as broken off.
    static void RefreshDataOnDropped();

    static constinit PlunderInProgressUIState PlunderProgressState;
    static std::pair<int, int>
    GetTheTechnologyAddonOfLooted();  ///< attack and hit points that the opponent's league adds
};
