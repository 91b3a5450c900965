// The part of `IslandPiece` for ruins and factories. Ruins are cleared in stages. A factory must be rebuilt after a few
// collections.

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/time/timer_mgr.h"
#include "features/island/guide/island_arrows.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "protocol/messages.h"

using enum TutorialSection;

void IslandPiece::RuinsTimeInit() {
    // The largest int stands for "nothing cleared yet", because the clamp in the other overload
    // lowers it to the full number of stages.
    RuinsTimeInit(std::numeric_limits<int>::max());
}

void IslandPiece::RuinsTimeInit(int stagesLeft) {
    MapObject& self = Owner();
    state.ruinsAmountMax = static_cast<int>(MSModel::GetObstacleStages(self.Id()).size());
    // Counts down the stages left. With 3 stages, 5 becomes 3 and -1 becomes 0. The index of the
    // next stage is the maximum minus this value.
    state.ruinsAmount = std::clamp(stagesLeft, 0, state.ruinsAmountMax);
    InitRuinTerrainItem();
    if (IslandArrows::PointsAtRuins()) {
        RuinGuideArrow().PointAt(self.Object(), {0, 2});
    } else {
        SetRuinGuideArrow(nullptr);
    }
}

void IslandPiece::OnRuinCleared() {
    MapObject& self = Owner();
    const auto row = TableDataMgr::GetSingleGreenHillData(self.Id());
    if (!row || !row->noCountDestroy) return;
    island::ReplaceByRemains(self);
    // Draggable objects do not block the search for cured land, so only a fixed one calls for a
    // new check of the dead cells.
    if (!self.BasicData()->canDrag) MSModel::CheckUnlockTerrainPurificationGrid(self.StaticPos());
    island::CompleteGuide(MSGetOnceCollectChest);
}

// --- factories

void IslandPiece::InitRuinFactory() {
    InitRuinFactoryFormServer(std::numeric_limits<int>::max());
}

void IslandPiece::InitRuinFactoryFormServer(int collectionsLeft) {
    // Without factory data, or with a negative number in it, the factory has 0 collections.
    state.ruinsAmountMax = state.ruinFactoryData ? std::max(state.ruinFactoryData->factoryNumber, 0) : 0;
    state.ruinsAmount = std::clamp(collectionsLeft, 0, state.ruinsAmountMax);
    InitRuinTerrainItem();
    CheckMSBigRuinGuideArrow();
}

void IslandPiece::OnFactorySpent() {
    MapObject& self = Owner();
    self.RestoreMapObjectStatus(GameProto::MAP_OBJECT_STATUS_LOCK);
    SetMSBuild();
    if (!GuideProgress::IsTutorialComplete(MSBigRuinRepairGuide))
        MSWorkerGuideArrow().PointAt(*self.tipMountPosition, {0, 3});
}

int IslandPiece::GetBuildTimeInt() const {
    if (!state.mSUpgradeData) return 0;
    const int expPerCollection = ConstValueMgr::ValueOf(ConstValues::DavidivFactoryHarvestExp);
    // Guards the two divisions below against zero, and falls back to the base time.
    if (expPerCollection == 0 || state.mSUpgradeData->factoryNumber == 0) return state.mSUpgradeData->time;
    // Both divisions round down. With 90 experience, 10 per collection and 4 collections per
    // round, 9 collections make 2 full rounds. A base time of 60 and an increment of 30 then give
    // 60 + 30 * 2 = 120 seconds.
    const std::int64_t rounds = ServerMapObjectExp() / expPerCollection / state.mSUpgradeData->factoryNumber;
    return state.mSUpgradeData->time + state.mSUpgradeData->timeIncrement * static_cast<int>(rounds);
}

std::int64_t IslandPiece::GetBuildTimeLong() const {
    // The server clock is in milliseconds and the build time in seconds. Widening before the
    // multiplication prevents an int overflow for long times.
    return TimerMgr::MServerTimestampLong() + std::int64_t{GetBuildTimeInt()} * 1000;
}

// Two cases lead to the arrow: a locked factory before `MSBigRuinGuide` is complete, which also
// unlocks that guide, and a built factory once it is complete but the repair guide is not. Other
// states return early and leave an existing arrow as it is.
void IslandPiece::CheckMSBigRuinGuideArrow() {
    MapObject& self = Owner();
    const bool knowsRuins = GuideProgress::IsTutorialComplete(MSBigRuinGuide);
    if (self.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_LOCK && !knowsRuins) {
        GuideProgress::UnLockTutorial(MSBigRuinGuide);
    } else if (!IsBuilt() || !knowsRuins || !GuideProgress::IsTutorialNotComplete(MSBigRuinRepairGuide)) {
        return;
    }
    MSWorkerGuideArrow().PointAt(*self.tipMountPosition, {0, 1.42f});
}
