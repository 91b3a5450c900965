#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "features/plunder/raid/raid_deployment.h"
#include "features/plunder/raid/raid_run.h"
#include "features/plunder/raid_opponent.h"
#include "features/plunder/raid_result.h"

/// The current raid. Each base class handles one part of it. A challenge in the arena uses only `RaidOpponent` and
/// `RaidResult`.
class PlunderInProgressModel : public Component,
                               public RaidOpponent,
                               public RaidRun,
                               public RaidDeployment,
                               public RaidResult {
public:
    /// Sets the player's line-up for the raid, and finds the bonds between the creatures of each side.
    static void InitData(const PlunderLineUp& lineUp);
    static void InitData(bool addAbnormalData) { RefreshData(addAbnormalData); }
    /// Resets the raid to its observation phase. If `addAbnormalData` is true, also stores the new raid in
    /// `abnormalExitList`.
    static void RefreshData(bool addAbnormalData);

    /// Call this when the raid is interrupted. Stops the clock and, unless the raid is still in its observation phase,
    /// records the result. An undecided fight is recorded as a loss.
    static void RefreshDataOnDropped();
    static void UpdateBattleCombatRecordModelAttackListAbnormal();
    /// Saves the raid, so that the next login can offer to continue it if the game ends now.
    static void SaveRunningRaid();
    /// Clears the data that is kept in case the raid is interrupted. Call this when the raid is over.
    static void ClearOnDroppedMsg();

    void FirstStep() override;
    void Step(float seconds) override { Tick(seconds); }
    void AppPaused(bool paused) override;

    /// The current raid, kept in case it is interrupted. Contains at most one entry.
    static constinit std::vector<AbnormalExit> abnormalExitList;

    BOOST_DESCRIBE_CLASS(PlunderInProgressModel, (Component), (), (), ())
};
