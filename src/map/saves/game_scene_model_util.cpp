/*
 * Moves the state of a map between the server's cells, the local countdown table, the live board
 * and a `GameSceneData`. Both load functions use `SceneFill`, which empties the scene's lists and
 * then adds the server's cells, followed by the layout's cells where they are wanted.
 * `MergeLocalData` works on the object list that a load has filled, so it has to run afterwards.
 * `SaveSceneData` goes the other way and updates the existing cell records from the board.
 * Throughout, `playerDataList` and `purificationList` describe the same cell at the same index.
 */
#include "map/saves/game_scene_model_util.h"

#include <stdexcept>
#include <unordered_map>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/land/next_seal.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/saves/map_data_cache.h"
#include "protocol/messages.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"
#include "storage/result_table.h"

// The functions below use these parts without checking for null, so they exist from the start.
GameSceneData::GameSceneData()
    : mapData(std::make_shared<MapDataCache>()),
      entityAndMonsterData(std::make_shared<EntityAndMonsterDataCache>()),
      purificationData(std::make_shared<MapGridPurificationDataCache>()),
      skyData(std::make_shared<EntityAndMonsterDataCache>()) {}

namespace {

/// Sets `lowest` to `sealLockId` if that is lower. In both, 0 means that there is no sealed area.
void TakeLower(int& lowest, int sealLockId) {
    // The test for 0 lets the first id in, since no positive id is lower than 0. The ids 5, 3 and
    // 0 in turn leave `lowest` at 5, 3 and 3.
    if (sealLockId > 0 && (lowest == 0 || lowest > sealLockId)) lowest = sealLockId;
}

/// Returns `cells`, the side length from the server, if it is valid; otherwise `laidOut`, the layout's length.
int Side(std::int64_t cells, int laidOut) {
    // The range is checked on the 64-bit value, before the cast could cut anything off.
    if (cells > 0 && cells <= MapDataCache::kLongestSide) return static_cast<int>(cells);
    Debug::LogError("A map has no side of " + std::to_string(cells) + " cells");
    return laidOut;
}

/// Clears the saved state of a map and fills it again, cell by cell.
class SceneFill {
public:
    // Keeps references to `scene` and to the layout's array, so both must outlive this object. The
    // scene takes its size from `isListed`, so the recorded size and the limit that `Add` checks
    // are the same even when a side from the server was rejected.
    SceneFill(GameSceneData& scene, std::int64_t width, std::int64_t height, const MapDataCache& layout)
        : scene(scene), layout(layout.mapDataArray), isListed(Side(width, layout.width), Side(height, layout.height)) {
        scene.mapData->width = isListed.Width();
        scene.mapData->height = isListed.Height();
        scene.mapData->playerDataList.clear();
        scene.entityAndMonsterData->entityList.clear();
        scene.purificationData->purificationList.clear();
    }

    /// Adds one of the server's cells and returns it; null if it lies outside the map. The caller must set
    /// `purificationLevel`.
    template <class ServerCell>
    std::shared_ptr<MapGridGameData> Add(const ServerCell& from, int purificationValue) {
        const Point point(static_cast<int>(from.coord().x()), static_cast<int>(from.coord().y()));
        if (!isListed.Contains(point)) {
            Debug::LogError("The server sent a cell outside the map: " + point.ToString());
            return nullptr;
        }
        // Tells `AddRest` to leave this cell out.
        isListed[point] = true;
        // A new record, so that the layout's own record for this cell isn't changed.
        auto cell = std::make_shared<MapGridGameData>();
        cell->x = point.x;
        cell->y = point.y;
        // The server sends no vegetation; it comes from the layout, and only for cells that have
        // terrain.
        if (from.has_terrain()) {
            cell->hasTerrain = static_cast<int>(from.terrain().id());
            if (layout.Contains(point) && layout[point]) cell->hasVegetation = layout[point]->hasVegetation;
        }
        cell->sealLockId = static_cast<int>(from.seallock_id());
        if (from.has_entity()) {
            cell->entityId = static_cast<int>(from.entity().id());
            scene.entityAndMonsterData->entityList.push_back(
                DataConvert::ToMapObjectGameData(from.entity(), point.x, point.y));
        }
        Append(cell, purificationValue);
        return cell;
    }

    /// Adds the cells that the server did not send, as they are in the layout.
    void AddRest(int& lowestSeal) {
        // Call this once, after the last `Add`: it doesn't mark the cells it adds. The scene
        // shares these records with the layout instead of copying them, so a later change to one
        // of them shows in both.
        for (int y = 0; y < isListed.Height(); ++y) {
            for (int x = 0; x < isListed.Width(); ++x) {
                const Point point(x, y);
                if (isListed[point] || !layout.Contains(point) || !layout[point]) continue;
                TakeLower(lowestSeal, layout[point]->sealLockId);
                Append(layout[point], 0);
            }
        }
    }

private:
    // The only place that adds to the two lists, which keeps their indexes in step.
    void Append(const std::shared_ptr<MapGridGameData>& cell, int purificationValue) {
        scene.mapData->playerDataList.push_back(cell);
        scene.purificationData->purificationList.push_back({cell->x, cell->y, purificationValue});
    }

    GameSceneData& scene;
    const Array2D<std::shared_ptr<MapGridGameData>>& layout;
    // The cells that the server has sent. Its size is also the size of the map.
    Array2D<char> isListed;
};

/// Starts new countdowns for an object that has no saved ones.
void StartCountdowns(MapObjectGameData& object) {
    static constexpr int kSpecialBubble = 73101;  // special bubble: the server sends how long it still lives
    // Each countdown is set only if the table has a row with a usable value; otherwise the object
    // keeps what it had.
    if (const auto harvest = TableDataMgr::GetSingleHarvestEventData(object.id); harvest && harvest->cooldown > 0) {
        object.collect_recharge_time = harvest->cooldown;
    }
    const auto row = TableDataMgr::GetSingleMapObjectData(object.id);
    // The lifetime is the second entry of `liveTime`, so a shorter list sets nothing.
    if (row && object.id != kSpecialBubble && row->liveTime.size() >= 2) {
        object.dead_time = row->liveTime[1];
        // `dead_time` is the time left, while `delete_time` is a point in time. With a lifetime of
        // 600 at second 1000 they become 600 and 1600.
        object.delete_time = TimerMgr::GetSeconds() + row->liveTime[1];
    }
    if (const auto spawn = TableDataMgr::GetSingleSpawnEventData(object.id); spawn && spawn->interval.size() >= 2) {
        object.spawn_recharge_time = spawn->interval[1];
    }
    if (const auto tap = TableDataMgr::GetSingleTapEventData(object.id); tap && tap->cooldown > 0) {
        object.tap_recharge_time = tap->cooldown;
    }
}

/// True for creatures, and for floating objects whose position is saved.
bool StandsBesideGrid(const MapObject& object) {
    return object.IsMonster() || (object.IsFloatingObject() && object.SavePosition());
}

// Pairs each column of the local table with the member it fills. `foundation_progress` is not here
// because it is read as a real number, not as an integer.
constexpr std::pair<std::string_view, int MapObjectGameData::*> kCountdowns[] = {
    {"collect_recharge_time", &MapObjectGameData::collect_recharge_time},
    {"dead_time", &MapObjectGameData::dead_time},
    {"spawn_recharge_time", &MapObjectGameData::spawn_recharge_time},
    {"tap_recharge_time", &MapObjectGameData::tap_recharge_time},
};

}  // namespace

// Here the server sends the dead level and the cure count separately, and both are taken over as
// they are.
void GameSceneModelUtil::LoadDataFromServer(GameSceneData& scene, int width, int height, const MapDataCache& layout,
                                            std::span<const GameProto::Grid_data* const> cells, LowestSeals seals) {
    SceneFill fill(scene, width, height, layout);
    for (const GameProto::Grid_data* from : cells) {
        const auto cell = fill.Add(*from, static_cast<int>(from->cure_count()));
        if (!cell) continue;
        cell->purificationLevel = static_cast<int>(from->dead_level());
        // Runs only for cells that `Add` accepted, so a cell outside the map can't lower the id.
        if (seals.sent) TakeLower(*seals.sent, cell->sealLockId);
    }
    // Without `laidOut`, cells that the server did not send are missing from the scene.
    if (seals.laidOut) fill.AddRest(*seals.laidOut);
}

void GameSceneModelUtil::MSLoadDataFromServer(GameSceneData& scene, const MapDataCache& layout,
                                              const GameProto::Davidiv_island_data& island, LowestSeals seals) {
    const auto& size = island.map_size();
    SceneFill fill(scene, size.width(), size.height(), layout);
    // Sort the cells, because the order of a protobuf map is random.
    std::vector<const GameProto::Davidiv_grid_data*> cells;
    // The pointers refer to entries of `island`, which must not change until the loop below is
    // done.
    for (const auto& [key, from] : island.grid()) cells.push_back(&from);
    std::ranges::sort(cells, {}, [](const auto* from) { return std::pair(from->coord().x(), from->coord().y()); });
    for (const auto* from : cells) {
        // The island has no separate dead level, so it is derived from the cure count. A count of
        // 3 gives level 1 and a purification value of 0; a count of 0 gives level 0 and a value of
        // 1.
        const bool isDead = from->cure_count() > 0;
        const auto cell = fill.Add(*from, isDead ? 0 : 1);
        if (!cell) continue;
        cell->purificationLevel = isDead ? 1 : 0;
        if (seals.sent) TakeLower(*seals.sent, cell->sealLockId);
    }
    // The layout's cells are added in either case. `none` only takes up the lowest id when the
    // caller doesn't want it.
    int none = 0;
    fill.AddRest(seals.laidOut ? *seals.laidOut : none);
}

void GameSceneModelUtil::MergeLocalData(GameSceneData& scene, std::string_view tableName) {
    // Without the table there are no rows, so every object starts new countdowns.
    const ResultTable table = LocalCache::CheckHasTable(tableName) ? LocalCache::LoadTable(tableName) : ResultTable();
    std::unordered_map<MapObjectGameDataKey, std::size_t> rows;
    const auto number = [&](std::size_t row, std::string_view column) {
        return static_cast<int>(table.Integer(row, column));
    };
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        // The id is part of the key, so a row left by object 120 on a cell is not applied to an
        // object 121 that stands there now. If two rows have the same key, the first one counts.
        rows.try_emplace({number(row, "x"), number(row, "y"), number(row, "id"), 0}, row);
    }
    for (const auto& object : scene.entityAndMonsterData->entityList) {
        // removed from `rows`, so that no second object gets the same row
        const auto row = rows.extract({object->x, object->y, object->id, 0});
        if (!row) {
            StartCountdowns(*object);
            continue;
        }
        for (const auto& [column, member] : kCountdowns) (*object).*member = number(row.mapped(), column);
        object->foundation_progress = static_cast<float>(table.Real(row.mapped(), "foundation_progress"));
    }
}

void GameSceneModelUtil::SaveSceneData(GameSceneData& scene) {
    const auto& board = MapMgr::MapGrids();
    // Returning here leaves the scene as it was, so a board that is still loading or empty can't
    // overwrite it.
    if (MapMgr::isMapInitializeLoading || board.IsEmpty()) return;
    LocalCache::SaveAllMapObject();

    auto& objects = scene.entityAndMonsterData->entityList;
    objects.clear();
    auto& cells = scene.mapData->playerDataList;
    auto& counts = scene.purificationData->purificationList;
    // Null cells go before `counts` is resized, so that both lists keep the same length and order.
    std::erase(cells, nullptr);
    counts.resize(cells.size());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        MapGridGameData& saved = *cells[i];
        const Point point(saved.x, saved.y);
        // Reset first, because the loop may skip the rest of this cell, and an old id would then
        // remain. Terrain and vegetation are not touched.
        saved.entityId = 0;
        counts[i] = {point.x, point.y, 0};
        if (!board.Contains(point)) continue;
        const MapGrid& cell = *board[point];
        counts[i].value = cell.CurPurificationValue();
        saved.purificationLevel = cell.deadLandData ? cell.deadLandData->id : 0;
        saved.sealLockId = cell.sealLockId;
        // An object is saved only at its anchor. One that covers the four cells from (4, 7) to (5,
        // 8) is found on each of them but recorded once, at (4, 7).
        const MapObject* object = cell.Entity();
        // also skip bridges, which have no `BasicData`
        if (!object || !object->BasicData() || object->StaticPos() != point) continue;
        saved.entityId = object->Id();
        objects.push_back(DataConvert::ToMapObjectGameData(*object));
    }
    // These objects belong to no cell, so the loop above can't find them. The first object of each
    // list decides for the whole list.
    for (const auto& [id, placed] : MapMgr::entityMapObjectDic()) {
        if (placed.empty() || !StandsBesideGrid(*placed.front())) continue;
        for (const auto& object : placed) objects.push_back(DataConvert::ToMapObjectGameData(*object));
    }
}
