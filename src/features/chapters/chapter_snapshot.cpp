// Copies the board of a running chapter into its record, so that the run can go on later.
#include <algorithm>
#include <unordered_map>

#include "config/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/log/debug.h"
#include "features/chapters/chapter_model.h"
#include "map/board/is_in.h"
#include "map/board/map_data_cache.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "storage/entity_and_monster_data_cache.h"

namespace {

bool IsUnderWay(ChapterState state) {
    using enum ChapterState;
    return state == ChallengeCountDown || state == ChapterStart || state == ChapterRun || state == ChapterPause;
}

std::vector<MapGrid*> AllCells() {
    std::vector<MapGrid*> cells;
    for (int x = 0; x < MapMgr::mapWidth; ++x) {
        for (int y = 0; y < MapMgr::mapHeight; ++y) {
            if (MapGrid* cell = MapMgr::GetMapGridData(x, y)) cells.push_back(cell);
        }
    }
    return cells;
}

/// The objects by their anchor cells. One that a finger or a merge has lifted counts for the cell that it came from.
std::unordered_map<Point, const MapObject*> ObjectsByAnchor(const std::vector<MapGrid*>& cells) {
    std::unordered_map<Point, const MapObject*> objects;
    for (const MapGrid* cell : cells) {
        if (cell->entity && cell->entity->StaticPos() == cell->point) objects.emplace(cell->point, cell->entity);
    }
    for (const auto& [id, group] : MapMgr::entityMapObjectDic()) {
        for (const MapObject* object : group) {
            const MapGridList& own = object->StaticMapGridList();
            const bool isLifted = !own.empty() && std::ranges::none_of(own, [](const auto& cell) { return cell->entity; });
            if (isLifted && !object->IsFloatingObject()) objects.emplace(own.front()->point, object);
        }
    }
    return objects;
}

std::shared_ptr<MapGridGameData> RecordOf(const MapGrid& cell) {
    auto record = std::make_shared<MapGridGameData>();
    record->x = cell.point.x;
    record->y = cell.point.y;
    record->hasTerrain = cell.vegetation ? 1 : 0;
    record->hasVegetation = cell.vegetationId;
    if (!cell.deadLandData) return record;
    record->purificationLevel = cell.deadLandData->id;
    if (const auto turf = TableDataMgr::GetSingleVegetationData(cell.vegetationId)) {
        record->vegetationHue = turf->hueValue;
    }
    return record;
}

void AddCreatures(EntityAndMonsterDataCache& objects) {
    for (const auto& [id, group] : MapMgr::entityMapObjectDic()) {
        if (group.empty() || !(group.front()->IsMonster() || group.front()->IsZombies())) continue;
        for (int serial = 0; MapObject * creature : group) {
            creature->SetMonsterOnlyId(serial++);
            objects.entityList.push_back(DataConvert::ToMapObjectGameData(*creature));
        }
    }
}

void TakeBoard(LocalChapterInfo& info) {
    const std::vector<MapGrid*> cells = AllCells();
    for (const MapGrid* cell : cells) {  // a cure that is under way cannot be saved, so it ends now
        const bool isCuring = cell->entity && !cell->deadLandData && cell->entity->IsPurifier();
        if (isCuring) cell->entity->ImmediatelyTriggerPurifier();
    }

    info.map_data = std::make_shared<MapDataCache>(MapDataCache{MapMgr::mapWidth, MapMgr::mapHeight});
    info.purification_data = std::make_shared<MapGridPurificationDataCache>();
    info.entity_data = std::make_shared<EntityAndMonsterDataCache>();
    info.entity_data->chapterIndex = info.index;
    const auto objects = ObjectsByAnchor(cells);
    for (const MapGrid* cell : cells) {
        const auto record = RecordOf(*cell);
        info.map_data->playerDataList.push_back(record);
        info.purification_data->purificationList.push_back({record->x, record->y, cell->CurPurificationValue()});
        const auto anchored = objects.find(cell->point);
        if (anchored == objects.end()) continue;
        const auto saved = DataConvert::ToMapObjectGameData(*anchored->second);
        record->entityId = saved->id;
        saved->x = record->x;
        saved->y = record->y;
        info.entity_data->entityList.push_back(saved);
    }
    AddCreatures(*info.entity_data);
}

}  // namespace

bool ChapterModel::SetLevelInfoForDB() {
    LocalChapterInfo* info = FindChapterInfo(CurrentChapterIndex);
    // After a login the state is none until the run goes on, which a window may hold back for a while.
    if (!info || ChapterStatus() == ChapterState::None || MapMgr::MapGrids().IsEmpty()) return false;
    if (!IsIn(GameState::LevelModel) || !IsUnderWay(ChapterStatus())) {
        info->ClearSnapshot();
        return false;
    }
    Debug::Log("这个是正在游戏的过程中  所以要进行数据存储来着");
    info->has_cache = Cache_Have;
    info->cache_time = TimerCount();
    info->cache_score = ChapterScore();
    info->cache_add_time = timeAddCount;
    TakeBoard(*info);
    return true;
}
