#pragma once

#include <vector>

#include "features/plunder/raid_opponent.h"
#include "features/plunder/raid_result.h"


enum class PlunderInProgressUIState : int {
    ObservationPeriod,
    SafetyPeriod,
    ProbabilityTriggerPeriod,
    BattlePeriod,
    BattleOverPeriod
};

/// The raid that is going on. A challenge in the arena uses its opponent and its result, too.
class PlunderInProgressModel : public RaidOpponent, public RaidResult {
public:
    static void InitData(bool isFighting);
    static float ScoreFormula(bool isResult);

    /// Stops its clock and records it as broken off.
    static void RefreshDataOnDropped();
    /// It is settled: from now on nothing can break it off.
    static void ClearOnDroppedMsg();

    static constinit PlunderInProgressUIState PlunderProgressState;
    static constinit bool StartTiming;                            ///< its clock runs
    static constinit std::vector<AbnormalExit> abnormalExitList;  ///< how it began; at most one
};
