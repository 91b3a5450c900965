#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "features/plunder/raid/raid_deployment.h"
#include "features/plunder/raid/raid_run.h"
#include "features/plunder/raid_opponent.h"
#include "features/plunder/raid_result.h"

/// The raid that is going on. A challenge in the arena uses its opponent and its result, too. The component only
/// drives the clock.
class PlunderInProgressModel : public Component,
                               public RaidOpponent,
                               public RaidRun,
                               public RaidDeployment,
                               public RaidResult {
public:
    /// Takes the player's line-up, and counts the bonds of both sides.
    static void InitData(const PlunderLineUp& lineUp);
    static void InitData(bool addAbnormalData) { RefreshData(addAbnormalData); }
    /// Back to the observation with the clock stopped; with `addAbnormalData` a raid begins that could be cut off.
    static void RefreshData(bool addAbnormalData);

    /// Stops its clock and records it: as broken off, or with its result if the fight is decided.
    static void RefreshDataOnDropped();
    static void UpdateBattleCombatRecordModelAttackListAbnormal();
    /// What the next login offers to go on with if the game ends now.
    static void SaveRunningRaid();
    /// The raid is settled: from now on nothing can break it off.
    static void ClearOnDroppedMsg();

    void FirstStep() override;
    void Step(float seconds) override { Tick(seconds); }
    void AppPaused(bool paused) override;

    static constinit std::vector<AbnormalExit> abnormalExitList;  ///< how it began; at most one

    BOOST_DESCRIBE_CLASS(PlunderInProgressModel, (Component), (), (), ())
};
