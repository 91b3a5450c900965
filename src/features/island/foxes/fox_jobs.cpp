/*
 * Holds the rules for each kind of job: how long it takes, what it costs at the start and what it
 * gives at the end. `Begin` and `FoxOutPut` branch on the action and then on the kind of piece,
 * and each branch changes the local state and reports to the server. The halves have to match: a
 * ruin pays stamina at the start and gives its finds at the end, while a factory or miracle fills
 * its store at the start, so that its end mainly shows the icon.
 */
#include "features/island/foxes/fox_jobs.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/player/com_util.h"
#include "engine/base/random.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/island_events.h"
#include "features/island/island_tools.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_mgr.h"
#include "map/touch/object_outlines.h"
#include "protocol/messages.h"

namespace {

// A factory knows its own build time. Other objects take it from their table row, and without a
// row the job takes 0 seconds.
int BuildSeconds(const MapObject& target) {
    const IslandPiece& piece = IslandPiece::Of(target);
    if (piece.IsRuinedFactory()) return piece.GetBuildTimeInt();
    const auto row = TableDataMgr::GetSingleGreenHillData(target.Id());
    return row ? row->time : 0;
}

// --- starts

void BeginBuilding(MapObject& target, FoxType foxType) {
    IslandPiece& piece = IslandPiece::Of(target);
    if (piece.IsRuinedFactory()) {
        TDGAModel::UserRightEvent(SelfEvent::MS_RepairBigRuin, "修复大废墟（ID）的人数", target.Id());
        MSModel::MS_Start_Build_Factory_Server(target, foxType);
    } else {
        // Widen before multiplying: 3,000,000 seconds are 3,000,000,000 ms, which doesn't fit into
        // a 32-bit int.
        MSModel::MS_SendRepairBuildingStart_Server(target, foxType, std::int64_t{BuildSeconds(target)} * 1000);
    }
    piece.HideMSBuildSpriteIcon();
}

void BeginStage(MapObject& ruin, FoxType foxType) {
    const auto stage = MSModel::GetNextStage(ruin);
    // Without a next stage, no stamina is spent and nothing is reported. `Duration` returns 0 in
    // this case.
    if (!stage) return;
    MSModel::ChangeStrength(-stage->needStrength, false);
    MSModel::MS_SendRepairRuinStart_Server(ruin, foxType, stage->needStrength, std::int64_t{stage->time} * 1000);
}

// Settles the whole harvest at the start of the job: stamina, goods, remaining amount and
// experience. `FinishCollecting` must not grant them again.
void CollectFactory(MapObject& factory, const BuildingData& row) {
    TDGAModel::UserRightEvent(SelfEvent::MS_CollectBigRuin, "采集大废墟（ID）的人数", factory.Id());
    MSModel::ChangeStrength(-row.needStrength, false);
    // Both bounds of the count are needed. Without them or without an output table, the harvest
    // costs stamina and gives experience but no goods.
    const bool yields = row.factoryOutput && row.factoryOutputCount.size() >= 2;
    IslandPiece& piece = IslandPiece::Of(factory);
    for (int left = yields ? RandomInt(row.factoryOutputCount[0], row.factoryOutputCount[1]) : 0; left > 0; --left) {
        // Each draw adds at most one item, since a draw may come back empty. Three draws with one
        // empty result store two goods.
        if (const auto drawn = row.factoryOutput->GetOutputResult(factory.Id())) piece.AddToStore(drawn->id, 1);
    }
    // A factory's amount falls here, a ruin's only in `FinishStage`.
    piece.SetRuinsAmount(piece.RuinsAmount() - 1);
    piece.SetMapObjectExp(piece.MapObjectExp() + ConstValueMgr::ValueOf(ConstValues::DavidivFactoryHarvestExp));
    ComUtil::ChangeDirectModificationData(DMDataID::MSExp, row.stepReward);
    MSModel::MSCollectFactoryOrMiracleServer(factory, row.needStrength, row.stepReward);
}

// As with a factory, the goods and the experience are granted at the start. The collect item is
// cleared here and again when the job ends.
void CollectMiracle(MapObject& miracle, const BuildingData& row) {
    MSModel::ChangeStrength(-row.needStrength, false);
    MSModel::HarvestMiraclesResources(miracle, false);
    IslandPiece::Of(miracle).SetMiracleCollectItem(nullptr);
    ComUtil::ChangeDirectModificationData(DMDataID::MSExp, row.stepReward);
    MSModel::MSCollectFactoryOrMiracleServer(miracle, row.needStrength, row.stepReward);
}

// --- ends

void FinishStage(MapObject& ruin, int costGem) {
    TDGAModel::UserRightEvent(SelfEvent::MS_CollectRuin, "废墟采集统计", ruin.Id());
    const auto stage = MSModel::GetNextStage(ruin);
    // The stage is looked up again rather than remembered from the start. If there is none, the
    // ruin yields nothing and the server gets no end report.
    if (!stage) return;
    const std::vector<int> found = MSModel::GetRuinOutPut(*stage, ruin.Id());
    island::FlyGain(ruin, DMDataID::MSExp, stage->stepReward);
    IslandPiece& piece = IslandPiece::Of(ruin);
    piece.AddToStore(found);
    piece.ShowStoreIcon();
    piece.SetRuinsAmount(piece.RuinsAmount() - 1);
    MSModel::MS_SendRepairRuinEnd_Server(ruin, stage->stepReward, costGem);
    IslandEvents::ruinSearched();
    piece.FinishIfSpent();
}

// Only a ruin still has its result to come. A factory or miracle has had its goods since `Begin`,
// so `costGem` is not used for them.
void FinishCollecting(MapObject& target, int costGem) {
    IslandPiece& piece = IslandPiece::Of(target);
    if (piece.IsRuin()) return FinishStage(target, costGem);
    piece.ShowStoreIcon();
    if (piece.IsMiracle()) piece.SetMiracleCollectItem(nullptr);
    if (!piece.IsRuinedFactory()) return;
    piece.InitUpgrade();
    piece.FinishIfSpent();
}

void FinishBuilding(MapObject& building, FoxType foxType, int costGem) {
    ObjectOutlines::RefreshExitOutLine(building);
    const auto row = TableDataMgr::GetSingleGreenHillData(building.Id());
    // The ball stays null unless the row asks for at least one diamond. The server is told about
    // it in the same message as the finished building.
    const MapObject* ball = row && row->specialNeedDiamond >= 1
                                ? MSModel::AddOneSpecialBall(building.Id(), building.Object().Position())
                                : nullptr;
    MSModel::MS_SendRepairBuildingEnd_Server(building, foxType, ball, costGem);
    MSHandBookModel::UnlockOneHandBook(*building.BasicData());
    IslandPiece::Of(building).ShowAnimation();
}

void FinishFactory(MapObject& factory, int costGem) {
    // Ask before `InitRuinFactory` changes the factory. The upgrade and the server report then use
    // the same answer.
    const bool gainsStar = MSModel::CheckRuinedFactoryStar(factory);
    IslandPiece& piece = IslandPiece::Of(factory);
    piece.InitRuinFactory();
    if (gainsStar) piece.UseUpgradeForFactory();
    MSModel::MS_Finish_Build_Factory_Server(factory, gainsStar, costGem);
}

void FinishMiracle(MapObject& miracle, FoxType foxType, int costGem) {
    TDGAModel::UserRightEvent(SelfEvent::MS_MiracleUnLock, "拥有该奇迹的玩家数量", miracle.Id());
    IslandPiece::Of(miracle).MiracleTimeInit();
    MSModel::MS_SendRepairBuildingEnd_Server(miracle, foxType, nullptr, costGem);
    MSHandBookModel::UnlockOneHandBook(*miracle.BasicData());
    MSModel::Event_FoxBuildMiracleOver();
    TDGAModel::UserRightEvent(SelfEvent::MS_HasMiracleCount, "拥有奇迹数量统计",
                              static_cast<int>(MapMgr::GetMsMapObjectEntityListType(MapObjectData::kMiracle).size()));
}

}  // namespace

// Building time depends on the object. Collecting takes one shared time at factories and miracles,
// and the next stage's time at ruins; anything else takes 0 seconds.
float fox_jobs::Duration(const MapObject& target, FoxActionType action) {
    if (action == FoxActionType::Build) return static_cast<float>(BuildSeconds(target));
    const IslandPiece& piece = IslandPiece::Of(target);
    if (piece.IsRuinedFactory() || piece.IsMiracle()) return MSModel::UniversalCollectTime;
    const auto stage = piece.IsRuin() ? MSModel::GetNextStage(target) : nullptr;
    return stage ? static_cast<float>(stage->time) : 0;
}

void fox_jobs::Begin(MapObject& target, FoxActionType action, FoxType foxType) {
    if (action == FoxActionType::Build) return BeginBuilding(target, foxType);
    const IslandPiece& piece = IslandPiece::Of(target);
    if (piece.IsRuin()) return BeginStage(target, foxType);
    // A factory or miracle without its data row falls through, so nothing is spent, stored or
    // reported.
    if (piece.IsRuinedFactory() && piece.RuinFactoryData()) return CollectFactory(target, *piece.RuinFactoryData());
    if (piece.IsMiracle() && piece.MSUpgradeData()) return CollectMiracle(target, *piece.MSUpgradeData());
}

// Applies the result of the fox's job once: the target is released here, so a second call finds
// null and does nothing. `costGem` is passed on to the server reports.
void IslandFoxes::FoxOutPut(FoxData& fox, int costGem) {
    MapObject* target = fox.MapObject();
    if (!target) return;
    // Release the fox first, or a factory that must be rebuilt would not show its build icon.
    fox.SetMapObject(nullptr);
    if (fox.foxActionType == FoxActionType::Collect) return FinishCollecting(*target, costGem);
    // The status and the build flag are set for every finished build, before the steps for the
    // particular kind of piece.
    target->RestoreMapObjectStatus(GameProto::MAP_OBJECT_STATUS_NORMAl);
    IslandPiece& piece = IslandPiece::Of(*target);
    piece.SetMSBuild();
    if (piece.IsBuilding()) FinishBuilding(*target, fox.foxType, costGem);
    if (piece.IsRuinedFactory()) FinishFactory(*target, costGem);
    if (piece.IsMiracle()) FinishMiracle(*target, fox.foxType, costGem);
}
