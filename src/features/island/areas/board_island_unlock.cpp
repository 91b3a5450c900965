/*
 * Keeps track of the island's sealed areas, puts signs on them and opens them. Set-up collects the
 * locked rows and gives signs to the areas that can be opened now. `MSUnlockTerrain` first updates
 * the board and, if asked, the server, then opens the cells and plays an animation that depends on
 * the lock type. Both paths end in `MSDoClearJobAfterUnlockTerrain`, which returns the sign to its
 * pool and, after an islander area, passes a sign to the next waiting area. The dictionary of
 * areas and the list of locked ids must therefore change together.
 */
#include "map/land/board_island_unlock.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "engine/base/listener.h"
#include "features/island/areas/area_lock.h"
#include "features/island/areas/ms_map_unlock_skeleton.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/board/widget_pool.h"
#include "map/land/sealed_area.h"
#include "map/tilemap/tile_map.h"
#include "ui/pools/component_pool.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/ui_mgr.h"

namespace {

const Listener hears{BoardWidgets::Event_InitializePool, [] { BoardWidgets::msMapUnlockSliderPool(); }};

void GiveIslandWidget(MSMapUnlcokCache& area) {
    area.slider = MapMgr::msMapUnlockSliderPool().GetInstance();
    area.slider->InitData(sealed_area::WidgetPlace(area.data->area, area.data->barPos), area.data);
}

void TakeIslandWidget(MSMapUnlcokCache& area) {
    // An area without a sign is skipped. The exchange below clears the pointer, which both
    // prevents a second return to the pool and marks the area as having no sign.
    if (!area.slider) return;
    area.slider->ClearPrefab();
    MapMgr::msMapUnlockSliderPool().RecycleInstance(std::exchange(area.slider, nullptr));
}

}  // namespace

ComponentPool<MSMapUnlockSlider>& BoardWidgets::msMapUnlockSliderPool() {
    return PoolOf<MSMapUnlockSlider>("MSMapUnlockSlider", &CommonObjectMgr::MapUnlockSliderParent);
}

OrderedMap<int, MSMapUnlcokCache>& BoardIslandUnlock::msmapUnlockCacheDict() {
    // Created on first use and never destroyed, so the order in which static objects are destroyed
    // at exit doesn't matter.
    static auto* areas = new OrderedMap<int, MSMapUnlcokCache>;
    return *areas;
}

void BoardIslandUnlock::SetUpIslandAreas() {
    auto& locked = MapMgr::allLockIndexList();
    locked.clear();
    for (const auto& row : TableDataMgr::GetAllGreenHillMapUnlockDatas(true)) {
        if (!sealed_area::IsLocked(row->area)) continue;
        locked.push_back(row->id);
        const auto [entry, isNew] = msmapUnlockCacheDict().emplace(row->id, MSMapUnlcokCache{false, row, {}});
        // Set-up can run again without clearing first: the list of ids is rebuilt, but an area
        // already in the dictionary keeps its entry and its sign.
        if (!isNew) continue;
        const bool hasOwnCover = row->type == kGloryLock || row->type == kGemLock;
        if (hasOwnCover) {
            // Glory and gem areas have an animated lock of their own, so the ordinary seal tiles
            // are removed from their cells.
            for (const MapGrid* cell : sealed_area::CellsOf(row->area)) {
                MapMgr::sealLockMap->SetTileAndUpdateNeighbours(cell->point, nullptr);
            }
        }
        // Glory and gem areas get a sign at once, but an islander area gets one here only if it is
        // the first locked row. For locked rows of the types islander, islander and gem, the first
        // and third get signs and the second waits.
        if (hasOwnCover || locked.size() == 1) GiveIslandWidget(entry->second);
    }
}

void BoardIslandUnlock::ClearIslandAreas() {
    for (auto& [id, area] : msmapUnlockCacheDict()) TakeIslandWidget(area);
    msmapUnlockCacheDict().clear();
}

void BoardIslandUnlock::MSUnlockTerrain(RowPtr<GreenHillMapUnlockData> unlockData, bool sendServer) {
    // The player may have left the island before a purchase was completed.
    if (!IsIn(GameState::MountainsSeas) || !sealed_area::IsLocked(unlockData->area)) return;
    // Runs before the cells are opened, so the islanders to be replaced have already become stones
    // when the loop below looks at each cell's entity.
    SendServerMSUnlockTerrain(*unlockData, sendServer);
    if (unlockData->type == kIslanderLock) ++MSModel::SeallockId;
    for (MapGrid* cell : sealed_area::CellsOf(unlockData->area)) {
        sealed_area::Open(*cell);
        MapObject* entity = cell->Entity();
        if (!entity) continue;
        if (cell->IsCured() && entity->IsUnLocked()) IslandPiece::Of(*entity).InitializeExtraMSGameData();
        if (IslandPiece::Of(*entity).IsRuinedFactory())
            TDGAModel::UserDefineEvent(SelfEvent::MS_GetBigRuin, TextOf(entity->Id()));
    }
    // The islander animation takes time, and its coroutine does the final clean-up when the seals
    // are lifted. The other types start their animation and clean up at once.
    if (unlockData->type == kIslanderLock) return sealed_area::RunAnimation(PlayMSAnimation(std::move(unlockData)));

    using Covers = PoolMgr_MSMapUnlockSkeleton;
    const auto cover = unlockData->type == kGemLock     ? Covers::mSMapUnlockGemSkeleton
                       : unlockData->type == kGloryLock ? Covers::mSMapUnlockGlorySkeleton
                                                        : nullptr;
    // There may be no cover to animate; the area is still opened and cleaned up.
    if (cover) cover->PlaySkeletonAnimation(*unlockData);
    MSDoClearJobAfterUnlockTerrain(*unlockData);
}

void BoardIslandUnlock::SendServerMSUnlockTerrain(const GreenHillMapUnlockData& unlockData, bool sendServer) {
    if (!IsIn(GameState::MountainsSeas)) return;
    MSHandBookModel::GetWillChangeLingShiPlayerList();
    std::vector<MapObject*> removed;
    for (MapGrid* cell : sealed_area::CellsOf(unlockData.area)) {
        MapObject* entity = cell->Entity();
        if (entity && std::ranges::count(MSHandBookModel::changeNpcList, entity->Id()) > 0) {
            // Read before the entity is removed, because the stone goes on the same anchor.
            const Point anchor = entity->StaticPos();
            const int stone = MSModel::StoneFor(entity->Id());
            removed.push_back(entity);
            MapMgr::RemoveMapObjectEntity(*entity);
            MapMgr::AddMapObjectOnGrid(anchor, stone);
        }
        MapMgr::ClearUnlockSeallockRelatedData(cell->point, *cell);
    }
    // With `sendServer` false the board changes in the same way, but nothing is reported.
    if (sendServer) MSModel::MS_Unlock_Map_Server(unlockData.id, removed);
}

// Takes the row pointer by value, so the coroutine's frame holds its own copy across the
// `co_await`, after the caller has returned.
Task BoardIslandUnlock::PlayMSAnimation(RowPtr<GreenHillMapUnlockData> unlockData) {
    MapMgr::Event_UnLockHighArea(unlockData->id);
    co_await sealed_area::LiftSeals(unlockData->area);
    MSDoClearJobAfterUnlockTerrain(*unlockData);
}

void BoardIslandUnlock::MSDoClearJobAfterUnlockTerrain(const GreenHillMapUnlockData& mapUnlockData) {
    const int id = mapUnlockData.id, type = mapUnlockData.type;
    TDGAModel::UserDefineEvent(SelfEvent::MS_OpenTerrainCount, TextOf(id));
    auto& areas = msmapUnlockCacheDict();
    if (areas.contains(id)) {
        areas.at(id).isUnlock = true;
        // The sign must go back to the pool before the entry is erased, because the entry holds
        // the pointer to it.
        TakeIslandWidget(areas.at(id));
        areas.erase(id);
    }
    std::erase(MapMgr::allLockIndexList(), id);
    MapMgr::Event_UnLockHighAreaOver(id + 1);
    if (type != kIslanderLock) return;
    // Glory and gem areas received their signs during set-up, so an entry without one is an
    // islander area that is still waiting. The sign just returned to the pool can be reused for
    // it.
    const auto next = std::ranges::find_if(areas, [](const auto& entry) { return !entry.second.slider; });
    if (next != areas.end()) GiveIslandWidget(next->second);
}

void BoardIslandUnlock::ShowMSUnlockHighEndArea(const RowPtr<GreenHillMapUnlockData>& data) {
    UIMgr::ShowUI("MSUnlockHighAreaUI", data);
}
