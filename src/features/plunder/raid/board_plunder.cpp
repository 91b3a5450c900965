/*
 * Builds the opponent's map for a raid, and darkens land that a raid has hit. `LoadPlunderData`
 * prepares the server's data and starts a task, which lays the data over the home map's layout and
 * then goes through the resulting records three times: to store the ground, to draw, and to set
 * the states. Objects in the sky and the surroundings follow, and the events that announce a
 * finished map come last. The sealing methods work separately on cells that already exist.
 */
#include "map/board/board_plunder.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/resources/res_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/scene/task.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/saves/map_data_cache.h"
#include "map/tilemap/tile_map.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {

using enum MapGridState;

constexpr int kPlaceholder = 70052;  // replaces objects that this version of the game does not know
// The row of the dead-land table for land darkened by a raid. Level 0 stands for land that is not
// dead.
constexpr int kRaidedLevel = 1;

/// Changes a cell of the home map's layout to what the opponent has there.
void LayOver(MapGridGameData& record, const GameProto::Grid_data& cell) {
    // Cleared first, so that the layout's own object does not remain when one of the checks below
    // returns early.
    record.entityId = 0;
    record.purificationLevel = static_cast<int>(cell.dead_level());
    record.sealLockId = static_cast<int>(cell.seallock_id());
    // Only open land can carry an object. The dead level and the seal have been taken over by now,
    // so they count for the other cells too.
    if (cell.terrain().id() == 0 || record.sealLockId != 0 || record.hasTerrain != kLand) return;
    const auto row = TableDataMgr::GetSingleMapObjectData(static_cast<int>(cell.entity().id()));
    // Objects detached from the grid come with the sky data and are created by `AddToSky`.
    if (!row || row->detachGrid) return;
    record.entityId = row->id;
    // Show raiders what they can plunder: turn the land grey below everything that cannot be plundered, except houses.
    const bool looksAlive = row->canScramble || row->objectType == MapObject::SleepBuilding_ObjectType;
    // Land at level 0 below such an object gets level 1, while land at level 3 keeps its 3. Cells
    // without an object have returned above and keep the level that the server sent.
    if (!looksAlive && record.purificationLevel == 0) record.purificationLevel = kRaidedLevel;
}

/// Returns the opponent's cells in the order of the home map's layout. Leaves out cells that the server did not send.
std::vector<MapGridGameData> OpponentsCells(const std::vector<GameProto::Grid_data>& data) {
    // Holds pointers into `data`, with null for cells that were not sent. If a cell is sent twice,
    // the last entry counts.
    Array2D<const GameProto::Grid_data*> listed(MapMgr::mapWidth, MapMgr::mapHeight);
    for (const GameProto::Grid_data& cell : data) {
        const Point point(static_cast<int>(cell.coord().x()), static_cast<int>(cell.coord().y()));
        if (listed.Contains(point)) {
            listed[point] = &cell;
        } else {
            Debug::LogError("The server sent a cell outside the map: " + point.ToString());
        }
    }
    std::vector<MapGridGameData> records;
    const auto layout = ResMgr::Load<TextFile>("Map_BaseCamp");
    // The layout supplies the terrain and the order of the cells, so without it there is nothing
    // to build and the list stays empty.
    if (!layout) return records;
    const auto home = FromJson<MapDataCache>(layout->text);
    for (const auto& record : home.playerDataList) {
        if (!record || !listed.Contains({record->x, record->y})) continue;
        // `emplace_back` copies the layout's record, and `LayOver` then changes the copy.
        if (const auto* cell = listed[Point(record->x, record->y)]) LayOver(records.emplace_back(*record), *cell);
    }
    return records;
}

// The id must have a row in the table; `LayOver` only stores ids that do. The boundary is checked
// first, so that cells are only fetched for an area inside the map. An object of 2 by 2 cells
// needs all four to be free.
bool HasRoom(Point anchor, int entityId) {
    const Point area = MapMgr::AreaOf(*TableDataMgr::GetSingleMapObjectData(entityId));
    return MapMgr::CheckAreaIntheBoundary(anchor, area) &&
           std::ranges::none_of(MapMgr::GetContainMapGridDatas(anchor, area), &MapGrid::Entity);
}

/// Stores the ground of a cell without drawing it.
void StoreGround(const MapGridGameData& record) {
    const Point point(record.x, record.y);
    // Relies on `OpponentsCells` having left out all records outside the map.
    MapGrid& cell = *MapMgr::GetMapGridData(point);
    if (const auto turf = TableDataMgr::GetSingleVegetationData(record.hasVegetation)) {
        cell.vegetationId = turf->id;
        cell.vegetationHue = turf->hueValue;
    }
    if (record.hasTerrain == kLand) {
        MapMgr::vegetationMap->StoreTileAt(point, MapMgr::vegetationTile);
        MapMgr::wallMap->StoreTileAt(point, MapMgr::wallTile);
    }
    // Bridges share the layer of the objects. They don't collide, because `LayOver` puts objects
    // only on land.
    if (record.hasTerrain == kBridge) MapMgr::entityMap->StoreTileAt(point, MapMgr::bridgeTile);
    if (record.sealLockId >= kFirstSeal)
        MapMgr::sealLockMap->StoreTileAt(point, MapMgr::SealTileFor(record.sealLockId));
}

void Draw(const MapGridGameData& record) {
    const Point point(record.x, record.y);
    for (const auto& layer : {MapMgr::vegetationMap, MapMgr::wallMap, MapMgr::entityMap, MapMgr::sealLockMap}) {
        // Refreshes only the layers in which this cell has a tile.
        if (layer->GetTileAt(point)) layer->UpdateTileAt(point);
    }
    if (record.entityId == 0) return;
    // Objects take their cells in the order of the layout. If two overlap, the later one is left
    // out and logged, but the ground of its cell has been drawn already.
    if (!HasRoom(point, record.entityId)) return Debug::LogError("No room for the object at " + point.ToString());
    MapMgr::GetMapGridData(point)->entityId = record.entityId;
    MapMgr::entityMap->SetTileAt(point.x, point.y, MapMgr::ObjectTile(record.entityId), false);
}

void GiveState(const MapGridGameData& record) {
    MapGrid& cell = *MapMgr::GetMapGridData(record.x, record.y);
    cell.deadLandData = TableDataMgr::GetSingleDeadLandData(record.purificationLevel);
    cell.SetStatus(StateOf(record.sealLockId, record.hasTerrain, record.purificationLevel));
    if (cell.Entity()) MapMgr::RecordMapObjectWhenLoadMap(*cell.Entity());
    // Attached after `SetStatus`, so that setting the first status is not handled as a change
    // during the game.
    cell.Event_GameRuningMapGridStatusChanged = &MapMgr::EventMapGridStatusChange;
}

void AddToSky(const GameProto::Sky_data& sky) {
    const auto id = static_cast<int>(sky.object().id());
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    // The reverse of the check in `LayOver`: an object belongs either to a cell or to the sky.
    if (!row || !row->detachGrid) return Debug::LogWarningFormat("Object {0} does not belong in the sky", id);
    // The server sends positions as whole thousandths: 2500 becomes 2.5. The division must use
    // floats, or the fraction would be lost.
    MapMgr::CreateMapObject(id, static_cast<int>(sky.only_id()))
        .Object()
        .SetPosition({static_cast<float>(sky.x()) / 1000, static_cast<float>(sky.y()) / 1000});
}

}  // namespace

void BoardPlunder::LoadPlunderData(std::vector<GameProto::Grid_data> data, std::vector<GameProto::Sky_data> skyData,
                                   bool isHaveLoading) {
    // Set before the load starts, because listeners to its final event check the mode.
    // `PlunderUIModel` would otherwise treat the opponent's map as the home map.
    GlobalVariable::SetGameState(GameState::PlunderMode);
    if (isHaveLoading) UIMgr::ShowUI("MainAndChapterSwichUI");
    for (GameProto::Grid_data& cell : data) {
        const auto id = static_cast<int>(cell.entity().id());
        // Must happen before the load, because `LayOver` leaves out objects without a row in the
        // table, and the cell would look empty. Id 0 means no object and stays.
        if (id != 0 && !UnknownIDHandlerModel::CheckIDExit(id)) cell.mutable_entity()->set_id(kPlaceholder);
    }
    MapMgr::StartLoadTask(
        LoadPlunderServerData(std::move(data), std::move(skyData), MapMgr::mapWidth, MapMgr::mapHeight, isHaveLoading));
    const auto& guides = GuideProgress::TutorialStateDict();
    if (const auto guide = guides.find(TutorialSection::PlunderFighting);
        guide != guides.end() && guide->second == TutorialState::Unlock) {
        TDGAModel::UserDefineEvent(SelfEvent::Trigger_Guide_ID_21130, "");
    }
}

// Takes the lists by value, because the task can continue in later frames, when the caller's
// variables no longer exist.
Task BoardPlunder::LoadPlunderServerData(std::vector<GameProto::Grid_data> data,
                                         std::vector<GameProto::Sky_data> skyDataMap, int wdith, int height,
                                         bool isHaveLoading) {
    MapMgr::isMapInitializeLoading = true;
    MapMgr::CreateCells(wdith, height);
    const std::vector<MapGridGameData> records = OpponentsCells(data);
    // The ground of all cells is stored before the first one is drawn, so that drawing finds the
    // neighbouring tiles in place.
    for (const MapGridGameData& record : records) StoreGround(record);
    int count = 0;
    for (const MapGridGameData& record : records) {
        Guarded([&] { Draw(record); });  // guarded, so that the loading window closes even if a cell fails
        // Without the loading window the loop never pauses, and all cells are drawn in one frame.
        if (!isHaveLoading) continue;
        // The total is the size of the map, but only records are counted. On a map of 10 by 10
        // cells with 80 records, the progress ends at 80 of 100.
        MapMgr::Event_LoadingMapContent(++count, wdith * height);
        if (count % MapMgr::YIELD_THRESHOLD == 0) co_await EndOfFrame();
    }
    // A separate pass after all drawing, because it looks up the object on each cell.
    for (const MapGridGameData& record : records) Guarded([&] { GiveState(record); });
    for (const GameProto::Sky_data& sky : skyDataMap) Guarded([&] { AddToSky(sky); });
    Guarded(&MapMgr::DecorateSurroundings);
    MapMgr::MapObjectInitialize();
    if (UIMgr::IsOpen("MainAndChapterSwichUI")) UIMgr::HideUI("MainAndChapterSwichUI");
    // Cleared before the events below, so that their listeners find a map that is no longer
    // loading.
    MapMgr::isMapInitializeLoading = false;
    TrophyBallMgr::InitTrophyBalls();
    BoardEvents::ready();
    MapMgr::Event_MapInitialzeLoadFinish();
}

// Does nothing for a point outside the map. A locked cell gets the dead-land data but stays
// locked. Nothing is sent from here, whereas `PlunderSealLand` sends its changes together.
void BoardPlunder::SealOneLand(Point point) {
    MapGrid* cell = MapMgr::GetMapGridData(point);
    if (!cell) return;
    cell->deadLandData = TableDataMgr::GetSingleDeadLandData(kRaidedLevel);
    if (cell->Status() != Locked) cell->SetStatus(UnlockButDead);
}

void BoardPlunder::PlunderSealLand() {
    TerrainChanges darkened;
    std::vector<MapGrid*> belowHouses;
    // Goes through a copy, so that the loop stays valid even if `pointList` changes meanwhile.
    for (const Point point : std::vector(PlunderInitialPromptUIModel::pointList)) {
        MapGrid* cell = MapMgr::GetMapGridData(point);
        if (!cell) {
            Debug::LogError("A raid has darkened a cell outside the map: " + point.ToString());
            continue;
        }
        cell->deadLandData = TableDataMgr::GetSingleDeadLandData(kRaidedLevel);
        if (cell->Entity() && cell->Entity()->ObjectType() == MapObject::SleepBuilding_ObjectType) {
            belowHouses.push_back(cell);
        } else if (cell->IsCured()) {
            // Reset the progress, or the next load would cure the cell again.
            cell->curPurificationValue = 0;
            cell->SetStatus(UnlockButDead);
            // Only cells that were cured until now are recorded. Those already dead or locked are
            // not reported to the server.
            darkened[point] = {
                .point = point, .state = GameProto::GRID_STATE_UNLOCK_AND_DEAD, .dead_level = kRaidedLevel};
        }
    }
    // Land below houses must not stay dark. A dead cell is cured first, and then the dead-land
    // data set in the loop above is removed. A cell that is still locked keeps that data, because
    // it does not count as cured.
    for (MapGrid* cell : belowHouses) {
        if (cell->Status() == UnlockButDead) cell->SetStatus(UnlockAndCured);
        if (cell->IsCured()) cell->deadLandData = nullptr;
        PlunderInitialPromptUIModel::ClearPlunderMapGrid(cell->point);
    }
    MapMgr::SendGridStatusChange(UpdateTerrainEventType::StatusAndDeadLevelChange, darkened);
}
