/*
 * Handles three jobs: clearing ruins, curing dead land and opening chests. The number of stages
 * left in a ruin's `IslandPiece` selects the row that sets the loot of the next stage. Chests draw
 * their loot with the same helpers, put it on the board and use the store of the piece. Land is
 * cured by a flood fill from each uncured cell in search of cured ground. The reports read
 * positions and stores at the moment of the call, so the changes they describe must come first.
 */
#include "features/island/ruins/island_ruins.h"

#include <set>

#include "assets/sound/sound_mgr.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "features/island/island_events.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"

namespace {

// --- loot

/// Returns a random number in [range[0], range[1]], or 0 if the range is empty.
int DrawCount(const RowList<int>& range) {
    // `RandomInt` excludes its upper bound, hence the + 1: a range of {1, 3} gives 1, 2 or 3.
    return range.size() < 2 ? 0 : RandomInt(range[0], range[1] + 1);
}

// Appends to `ids` and keeps what is there. A null rule draws nothing, and a draw without a result
// is skipped, so fewer ids than the drawn count may be added. The same id can occur more than
// once.
void Draw(const std::shared_ptr<OutPutQQData>& rule, const RowList<int>& range, int targetId, std::vector<int>& ids) {
    for (int left = rule ? DrawCount(range) : 0; left > 0; --left) {
        if (const auto drawn = rule->GetOutputResult(targetId)) ids.push_back(drawn->id);
    }
}

void Append(const std::vector<int>& more, std::vector<int>& ids) {
    ids.insert(ids.end(), more.begin(), more.end());
}

/// Returns the id of the object whose `GreenHillData::group` decides which islander's chips can drop: the islander of
/// type `dynamicID`, or the ruin or chest itself if `dynamicID` is 0. Chips are objects that merge into an islander.
int ChipTarget(int dynamicID, int ownId) {
    // A type of 12 gives the id 1201.
    return dynamicID != 0 ? dynamicID * 100 + 1 : ownId;
}

std::vector<Article> DrawTreasure(const ChestData& chest) {
    std::vector<Article> treasure =
        DataConvert::GetArticleList(MSHandBookModel::RandOneCrop(DrawCount(chest.cropCount)));
    for (const Article& fruit :
         DataConvert::GetArticleList(MSHandBookModel::RandOneCropFruit(DrawCount(chest.materialCount))))
        treasure.push_back(fruit);
    if (std::ranges::count(treasure, 0, &Article::id) > 0) Debug::Log("存在未零的物体");

    std::vector<int> singles;
    if (!MSHandBookModel::AllPlayerHas())
        Draw(chest.characterOutput, chest.characterCount, ChipTarget(chest.dynamicID, chest.id), singles);
    Draw(chest.otherOutput, chest.otherOutputCount, chest.id, singles);
    // Rule draws yield single ids, so each becomes an article of its own, even when an id repeats.
    for (const int id : singles) treasure.push_back({id, 1});
    return treasure;
}

// --- dead land

/// Flood fill from `from`: calls `leadsOn` once for each cell that it reaches. Continues beyond a cell only if the call
/// returned true.
template <class LeadsOn>
void Spread(Point from, std::set<std::pair<int, int>>& visited, const LeadsOn& leadsOn) {
    // Does not mark `from` itself, so the fill can come back to it unless the caller has put it in
    // `visited`.
    for (const Point step : {Point::south, Point::north, Point::west, Point::east}) {
        const Point next = from + step;
        // The cell is marked before it is looked up. This ends the recursion and keeps a cell from
        // being tested twice, even when neighbours lead to it from several sides.
        const MapGrid* cell = visited.emplace(next.x, next.y).second ? MapMgr::GetMapGridData(next) : nullptr;
        if (cell && leadsOn(*cell)) Spread(next, visited, leadsOn);
    }
}

// The cell needs vegetation, and must be empty or hold a draggable object. An object without basic
// data blocks the way.
bool LetsThrough(const MapGrid& cell) {
    const MapObject* there = cell.Entity();
    return cell.Vegetation() && (!there || (there->BasicData() && there->BasicData()->canDrag));
}

}  // namespace

// --- stages

std::vector<RowPtr<ObstacleData>> IslandRuins::GetObstacleStages(int ruinId) {
    std::vector<RowPtr<ObstacleData>> stages;
    const auto ruin = TableDataMgr::GetSingleGreenHillData(ruinId);
    for (const auto& stage : TableDataMgr::GetAllObstacleDatas()) {
        // The digits above the last two of a stage id name the ruin type: 301 and 302 both give 3.
        // The stages keep the order of the table, and the schedule is an index into that order.
        if (ruin && stage->id / 100 == ruin->stepType) stages.push_back(stage);
    }
    return stages;
}

RowPtr<ObstacleData> IslandRuins::GetObstacleData(int ruinId, int schedule) {
    const auto stages = GetObstacleStages(ruinId);
    if (stages.empty()) Debug::LogErrorFormat("id:{0}障碍物表中未找到可使用列表", ruinId);
    // Returns null outside the list. A ruin with no stages left asks for an index equal to the
    // size, and so gets null.
    return schedule >= 0 && schedule < std::ssize(stages) ? stages[schedule] : nullptr;
}

RowPtr<ObstacleData> IslandRuins::GetNextStage(const MapObject& ruin) {
    const IslandPiece& piece = IslandPiece::Of(ruin);
    return GetObstacleData(ruin.Id(), piece.RuinsAmountMax() - piece.RuinsAmount());
}

std::vector<int> IslandRuins::GetRuinOutPut(const ObstacleData& stage, int ruinId) {
    // Glory is added here, so this is more than a query: calling it twice for a stage grants the
    // reward twice.
    MSGloryModel::AddExp(stage.stepReward);
    std::vector<int> ids;
    // Chips are left out once `AllPlayerHas` is true. The other draws do not depend on it.
    if (!MSHandBookModel::AllPlayerHas())
        Draw(stage.characterOutput, stage.characterCount, ChipTarget(stage.dynamicID, ruinId), ids);
    Draw(stage.obstacleOutput, stage.obstacleCount, ruinId, ids);
    Draw(stage.otherOutput, stage.otherOutputCount, ruinId, ids);
    Append(MSHandBookModel::RandOneCrop(DrawCount(stage.cropCount)), ids);
    return ids;
}

void IslandRuins::MS_SendRepairRuinStart_Server(const MapObject& ruin, FoxType foxType, int strength,
                                                std::int64_t milliseconds) {
    GameProto::Davidiv_start_repair_ruins_event event;
    *event.mutable_coord() = island::CoordOf(ruin);
    event.set_fox_type(static_cast<GameProto::Fox_type>(foxType));
    event.set_reduce_ap(strength);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    event.set_finish_time(event.cur_time() + milliseconds);
    island::Report(CmdProto::StartRepairRuins, event, "开始采集废墟");
}

void IslandRuins::MS_SendRepairRuinEnd_Server(MapObject& ruin, int addExp, int costGem) {
    GameProto::Davidiv_finish_repair_ruins_event event;
    *event.mutable_coord() = island::CoordOf(ruin);
    event.set_add_exp(addExp);
    // Writes the store as it is now, so loot that belongs in the report must be stored before this
    // call.
    island::WriteStore(ruin, *event.mutable_stock());
    event.set_cost_diamond(costGem);
    event.set_cur_time(TimerMgr::MServerTimestampLong());
    island::Report(CmdProto::FinishRepairRuins, event, "结束采集废墟");
}

// --- dead land

void IslandRuins::CheckUnlockTerrainPurificationGrid(Point) {
    bool hasCured = false;
    for (const Point point : MapMgr::GetAllUnlockAnNoCureList()) {
        MapGrid& cell = *MapMgr::GetMapGridData(point);
        // A cell cured earlier in this loop already counts as cured ground for the searches that
        // follow.
        if (cell.IsCured() || !StartFindAroundTile(point)) continue;
        cell.SetStatus(MapGridState::UnlockAndCured);
        Debug::LogFormat("******{0}:{1}", point.x, point.y);
        MSModel::MS_ReleaseStockUnlockTerrainData_Server(point);
        // Comes after the change of status, so the object is initialized on a cell that is already
        // cured.
        if (cell.Entity() && cell.Entity()->BasicData()) IslandPiece::Of(*cell.Entity()).InitializeExtraMSGameData();
        hasCured = true;
    }
    // Plays once per call, however many cells were cured.
    if (hasCured) SoundMgr::PlayDavidivWurandi();
}

// Looks for a path over dead cells to a cured one. With cells A and B dead and C cured in a row,
// the search from A passes B and succeeds at C. If a fixed object stands on B, it stops there and
// fails.
bool IslandRuins::StartFindAroundTile(Point point) {
    bool isFound = false;
    std::set<std::pair<int, int>> visited;
    Spread(point, visited, [&](const MapGrid& cell) {
        // Once a cured cell is found, the remaining calls return at once, so the result cannot be
        // overwritten and the fill dies out.
        if (isFound || !LetsThrough(cell)) return false;
        isFound = cell.IsCured();
        return cell.Status() == MapGridState::UnlockButDead;
    });
    return isFound;
}

std::vector<MapObject*> IslandRuins::StartFindRuinAroundTile(Point point) {
    std::vector<MapObject*> ruins;
    // The start cell counts as visited, so a ruin standing on it is not in the result.
    std::set<std::pair<int, int>> visited{{point.x, point.y}};
    Spread(point, visited, [&](const MapGrid& cell) {
        MapObject* there = cell.Entity();
        // A locked object is treated like an empty cell: the search goes on if the cell is dead
        // and has no seal. An unlocked object ends the path, and is collected if it is a ruin.
        if (!there || !there->IsUnLocked()) return cell.sealLockId == 0 && cell.Status() == MapGridState::UnlockButDead;
        if (IslandPiece::Of(*there).IsRuin()) ruins.push_back(there);
        return false;
    });
    return ruins;
}

// --- chests

std::vector<Article> IslandRuins::GetPossibleTreasure(int chestId) {
    const auto chest = TableDataMgr::GetSingleChestData(chestId);
    if (!chest) return {};
    std::vector<int> ids;
    const auto addAll = [&](const std::shared_ptr<OutPutQQData>& rule, const RowList<int>& range, int targetId) {
        // An empty range yields no draws in `DrawTreasure`, so its articles are not listed.
        if (!rule || range.empty()) return;
        for (const Article& article : rule->GetOutputAllResult(targetId)) ids.push_back(article.id);
    };
    if (!chest->cropCount.empty()) Append(MSHandBookModel::GetCanOutPutCrop(), ids);
    if (!chest->materialCount.empty()) Append(MSHandBookModel::GetCanOutPutCropFruit(), ids);
    if (!MSHandBookModel::AllPlayerHas())
        addAll(chest->characterOutput, chest->characterCount, ChipTarget(chest->dynamicID, chestId));
    addAll(chest->otherOutput, chest->otherOutputCount, chestId);

    std::vector<Article> possible;
    for (const int id : ids) {
        // Several sources can offer the same id, so each is kept once, with a count of 1.
        if (std::ranges::count(possible, id, &Article::id) == 0) possible.push_back({id, 1});
    }
    MSModel::RewardOrder(possible);
    return possible;
}

void IslandRuins::OpenTreasureChest(MapObject& chest) {
    const auto row = TableDataMgr::GetSingleChestData(chest.Id());
    if (!row) return Debug::LogErrorFormat("The chest {0} has no row", chest.Id());
    std::vector<Article> treasure = DrawTreasure(*row);
    for (const Article& article : treasure) Debug::Log(TextOf(article.id));
    const std::vector<MapObject*> placed = island::PutOutAll(chest, treasure);
    IslandPiece& piece = IslandPiece::Of(chest);
    // The store must be filled before the icon, the report and the final test, which all depend on
    // it.
    piece.AddToStore(treasure);
    piece.ShowStoreIcon();
    // Reported while the chest is still on the map, because the message contains its position.
    MS_Open_Treasure_Box_Server(chest, placed);
    IslandEvents::putOut(chest);
    // The chest stays on the board as long as its store holds anything.
    if (!piece.HasStore()) MapMgr::RemoveMapObjectEntity(chest);
}

void IslandRuins::MS_Open_Treasure_Box_Server(const MapObject& chest, const std::vector<MapObject*>& placed) {
    GameProto::Davidiv_open_treasure_box_event event;
    *event.mutable_coord() = island::CoordOf(chest);
    for (const MapObject* object : placed) *event.add_add_list() = island::CoordOf(*object);
    island::WriteStore(chest, *event.mutable_stock());
    island::Report(CmdProto::OpenTreasureBox, event, "打开宝箱");
}
