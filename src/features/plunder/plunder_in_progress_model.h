#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "features/plunder/raid/raid_deployment.h"
#include "features/plunder/raid/raid_run.h"
#include "features/plunder/raid_opponent.h"
#include "features/plunder/raid_result.h"

/// The current raid. A challenge in the arena uses only the parts for the opponent and the result. The component itself
/// only drives the raid's clock.
class PlunderInProgressModel : public Component,
                               public RaidOpponent,
                               public RaidRun,
                               public RaidDeployment,
                               public RaidResult {
public:
    /// Takes the player's line-up, and counts the bonds of both sides.
    static void InitData(const PlunderLineUp& lineUp);
    static void InitData(bool addAbnormalData) { RefreshData(addAbnormalData); }
    /// Returns to the observation phase and stops the clock. With `addAbnormalData`, a new raid begins, which is
    /// recorded in case it is interrupted.
    static void RefreshData(bool addAbnormalData);

    /// Stops the clock and records the raid: with its result if the fight is decided, else as interrupted.
    static void RefreshDataOnDropped();
    static void UpdateBattleCombatRecordModelAttackListAbnormal();
    /// Saves the raid, so that the next login can offer to continue it if the game ends now.
    static void SaveRunningRaid();
    /// Forgets how the raid began and who the opponent was. Call this when the raid is settled and can no longer be
    /// interrupted.
    static void ClearOnDroppedMsg();

    void FirstStep() override;
    void Step(float seconds) override { Tick(seconds); }
    void AppPaused(bool paused) override;

    static constinit std::vector<AbnormalExit> abnormalExitList;  ///< how the current raid began; at most one entry

    BOOST_DESCRIBE_CLASS(PlunderInProgressModel, (Component), (), (), ())
};
