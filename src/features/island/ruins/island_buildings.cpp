/*
 * Reports the start and end of repairs and factory construction, and grants the rewards that
 * belong to them. A repair takes its duration from the caller, while a factory takes its end time
 * from its `IslandPiece`. `CheckRuinedFactoryStar` changes stars and experience without reporting
 * to the server. The finish function learns of a new star only through its `upgrade` argument.
 */
#include "features/island/ruins/island_buildings.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"

using namespace GameProto;

namespace {
int GloryForBuild(const MapObject& factory, bool upgrade) {
    const IslandPiece& piece = IslandPiece::Of(factory);
    // Any experience means that the factory was built before, so glory then comes only with an
    // upgrade. With none, this is the first construction, and the amount is the second entry of
    // the reward row.
    if (piece.MapObjectExp() != 0) return upgrade && piece.MSUpgradeData() ? piece.MSUpgradeData()->createReward : 0;
    const auto row = TableDataMgr::GetSingleGreenHillData(factory.Id());
    return row && row->createReward.size() >= 2 ? row->createReward[1] : 0;
}
}  // namespace

void IslandBuildings::MS_SendRepairBuildingStart_Server(const MapObject& building, FoxType foxType,
                                                        std::int64_t milliseconds) {
    Davidiv_start_repair_building_event event;
    *event.mutable_coord() = island::CoordOf(building);
    event.set_fox_type(static_cast<Fox_type>(foxType));
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    // Built from the start time already in the message, so the two differ by exactly the given
    // duration.
    event.set_finish_time(event.cur_time() + milliseconds);
    island::Report(CmdProto::StartRepairBuilding, event, "开始修复建筑");
}

void IslandBuildings::MS_SendRepairBuildingEnd_Server(MapObject& building, FoxType foxType, const MapObject* ball,
                                                      int costGem) {
    Davidiv_finish_repair_building_event event;
    *event.mutable_coord() = island::CoordOf(building);
    // Without a row the end is still reported, but with an empty reward list.
    if (const auto row = TableDataMgr::GetSingleGreenHillData(building.Id())) {
        for (const auto& gain : island::GainPairs(building, row->createReward, 1)) *event.add_reward_list() = gain;
    }
    event.set_fox_type(static_cast<Fox_type>(foxType));
    event.set_cost_diamond(costGem);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    if (ball) *event.mutable_special_offer() = DataConvert::GetMSSpecialOfferData(*ball);
    island::Report(CmdProto::FinishRepairBuilding, event, "结束修复建筑");
}

void IslandBuildings::MS_Start_Build_Factory_Server(const MapObject& factory, FoxType foxType) {
    Davidiv_start_build_factory_event event;
    *event.mutable_coord() = island::CoordOf(factory);
    event.set_fox_type(static_cast<Fox_type>(foxType));
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    event.set_finish_time(IslandPiece::Of(factory).GetBuildTimeLong());
    island::Report(CmdProto::StartBuildFactory, event, "开始建造废墟工厂");
}

bool IslandBuildings::CheckRuinedFactoryStar(MapObject& factory) {
    IslandPiece& piece = IslandPiece::Of(factory);
    if (piece.IsTopMapObject() || !piece.MSUpgradeData()) return false;
    // Reaching the star threshold earns one star per call, even if the experience would be enough
    // for more.
    if (piece.MapObjectExp() < piece.MapObjectMaxExpForStar()) return false;
    piece.GainStar();
    TDGAModel::UserRightEvent(SelfEvent::MS_AllBigRuinStar, "大废墟数据",
                              Format(" id {0} star {1}", factory.Id(), piece.MSUpgradeData()->starLevel));
    // Below the full maximum the experience is kept, because it still counts towards the next
    // star.
    if (piece.MapObjectExp() < piece.MapObjectMaxExp()) return true;
    // Carries the surplus over: 130 experience with a maximum of 100 leaves 30.
    piece.SetMapObjectExp(piece.MapObjectExp() - piece.MapObjectMaxExp());
    // A target of 0 means that there is no next object to become, so the data of the top star is
    // loaded with the remaining experience.
    if (piece.MSUpgradeData()->targetItem == 0) piece.InitUpGradeData(MSModel::kTopFactoryStar, piece.MapObjectExp());
    return true;
}

void IslandBuildings::MS_Finish_Build_Factory_Server(MapObject& factory, bool upgrade, int costGem) {
    // Returns before anything is granted, so glory is never given without a report.
    if (!island::IsPlayed()) return;
    Davidiv_finish_build_factory_event event;
    *event.mutable_coord() = island::CoordOf(factory);
    event.set_upgrade(upgrade);
    // The same amount is reported and granted. Zero glory leaves the field unset.
    if (const int glory = GloryForBuild(factory, upgrade); glory > 0) {
        event.set_renown_exp(glory);
        island::Gain(factory, static_cast<int>(DMDataID::MSExp), glory);
    }
    event.set_cost_diamond(costGem);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    island::Report(CmdProto::FinishBuildFactory, event, "完成建造废墟工厂");
    IslandPiece::Of(factory).CheckMSBigRuinGuideArrow();
}
