/*
 * Fills one shared release report step by step, sends single reports for collected stones, and
 * turns spare islander chips into spirit stones. `MS_ReleaseStockStart_Server` empties the shared
 * report, the other calls add to it, and sending leaves it filled, so each release must begin with
 * the start call or it would carry the cells of the last one. The chip functions touch no report;
 * they compare config rows with the hand book's list and rewrite the stores of objects on the map.
 */
#include "features/island/board/island_stock.h"

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "features/island/island_tools.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"

namespace {
GameProto::Davidiv_release_event& releaseData() {
    static auto* event = new GameProto::Davidiv_release_event;
    return *event;
}
}  // namespace

void IslandStock::MS_ReleaseStockStart_Server(const MapObject& holder) {
    releaseData().Clear();
    *releaseData().mutable_coord() = island::CoordOf(holder);
}

void IslandStock::MS_ReleaseStockAddObject_Server(const MapObject& placed) {
    *releaseData().add_add_list() = island::CoordOf(placed);
}

void IslandStock::MS_ReleaseStockSetPlantData_Server(const MapObject& holder) {
    const std::int64_t now = TimerMgr::MServerTimestampLong();
    releaseData().set_cur_time(now);
    const IslandPiece& piece = IslandPiece::Of(holder);
    if (piece.IsPlant() && piece.PlantData()) {
        // The product is computed in 64 bits. A cooldown of 3600 adds 3600000 to `now`; in a
        // 32-bit int, the product would overflow above 2147483.
        releaseData().set_finish_time(now + std::int64_t{piece.PlantData()->cooldown} * 1000);
        releaseData().set_renown_exp(piece.PlantData()->stepReward);
    } else if (piece.IsMiracle() && piece.MSUpgradeData()) {
        releaseData().set_finish_time(now + std::int64_t{piece.MSUpgradeData()->cooldown} * 1000);
    }
}

void IslandStock::MS_ReleaseStockUnlockTerrainData_Server(Point curedCell) {
    const MapGrid* cell = MapMgr::GetMapGridData(curedCell);
    *releaseData().add_unlock_list() =
        DataConvert::GetCoordData(cell && cell->Entity() ? cell->Entity()->Id() : 0, curedCell);
}

void IslandStock::MS_ReleaseStockSend_Server() {
    island::Report(CmdProto::Release, releaseData(), "释放物体库存");
}

void IslandStock::MS_SendcollectLingShi_Server(const MapObject& stone) {
    const auto row = TableDataMgr::GetSingleTapEventData(stone.Id());
    GameProto::Davidiv_collect_stone_event event;
    *event.mutable_stone() = island::CoordOf(stone);
    // A stone without a row, or with an empty `outputCount`, is reported with the count 0.
    event.set_count(row && !row->outputCount.empty() ? row->outputCount[0] : 0);
    island::Report(CmdProto::CollectStone, event, "收取灵石");
}

bool IslandStock::IsSpareChip(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    // Both conditions are needed: the row must mark the id as an islander's chip, and the id must
    // be in `changeNpcList`. An id without a row is not spare.
    return row && row->greenHillType == MapObjectData::kIslanderChip &&
           std::ranges::count(MSHandBookModel::changeNpcList, id) > 0;
}

int IslandStock::StoneForSpareChip(int id) {
    // `StoneFor` keeps the last two digits: a spare chip whose id ends in 03 becomes stone 10903.
    return IsSpareChip(id) ? StoneFor(id) : id;
}

std::vector<MapObject*> IslandStock::FindAllStoreMapObjectReplaceToLingShi() {
    std::vector<MapObject*> changed;
    for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) {
        for (MapObject* holder : objects) {
            if (holder->IsFloatingObject()) continue;
            // This is a copy, so the edits below reach the object only through `SetStoreDataList`.
            std::vector<Article> store = IslandPiece::Of(*holder).StoreDataList();
            for (Article& article : store) {
                if (!IsSpareChip(article.id)) continue;
                article.id = StoneForSpareChip(article.id);
                // Added once for each replaced chip, so a holder with two spare chips is listed
                // twice.
                changed.push_back(holder);
            }
            IslandPiece::Of(*holder).SetStoreDataList(std::move(store));
        }
    }
    return changed;
}

void IslandStock::RewardOrder(std::vector<Article>& rewards) {
    // Rarities 1, 3, no row, 3 end up as 3, 3, 1, 0. Equal rarities keep their order.
    std::ranges::stable_sort(rewards, std::greater(), [](const Article& article) {
        const auto row = TableDataMgr::GetSingleMapObjectData(article.id);
        return row ? row->rarity : 0;
    });
}
