/*
 * Opens sealed areas on the home map and the anniversary map. MapUnlockInit fills a cache of
 * locked areas and hands out their signs. UnlockTerrain reports an area, opens its cells and runs
 * PlayAnimation, after which DoClearJobAfterUnlockTerrain drops the entry and gives a sign to the
 * next area. A granted high-end area enters through UnlockHighEndArea, which moves the camera
 * there first or keeps the id until the home map is loaded. The anniversary map uses no cache: a
 * single marker and NextSeal::SeallockId tell which area is next.
 */
#include "map/land/board_unlock.h"

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/land/advanced_area_unlock_tip_ui_ctrl.h"
#include "map/land/next_seal.h"
#include "map/land/sealed_area.h"
#include "map/objects/map_object.h"
#include "map/panels/map_unlock_slider.h"
#include "map/reports/high_end_events.h"
#include "map/tilemap/tile_map.h"
#include "map/tilemap/tile_scene_object_renderer.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/ui_mgr.h"

constinit Event<void(int)> BoardUnlock::Event_UnLockHighArea, BoardUnlock::Event_UnLockHighAreaOver;
constinit MapObject* BoardUnlock::anniversaryUnlockMapObject = nullptr;

namespace {

using enum MapUnlockDataType;

constexpr int kFirstArea = 100;
// Compared with the length of the locked list, in which high-end areas count as well.
constexpr std::ptrdiff_t kAreasOnOffer = 3;

MapUnlockDataType KindOf(const MapUnlockData& row) {
    return static_cast<MapUnlockDataType>(row.type);
}

bool IsHighEnd(const MapUnlockData& row) {
    const auto kind = KindOf(row);
    return kind == ConsumeDiamondUnlock || kind == RechargeUnlock || kind == WhateverRechargeOrReachLevel;
}

void GiveWidget(MapUnlcokCache& area) {
    area.slider = MapMgr::mapUnlockSliderPool().GetInstance();
    area.slider->InitData(sealed_area::WidgetPlace(area.data->area, area.data->barPos), area.data);
}

// Accepts an area without a sign. The pointer becomes null before the sign returns to the pool, so
// the entry cannot keep a sign that another area receives later.
void TakeWidget(MapUnlcokCache& area) {
    if (!area.slider) return;
    area.slider->ClearWidget();
    MapMgr::mapUnlockSliderPool().RecycleInstance(std::exchange(area.slider, nullptr));
}

void LogNoSuchArea(int areaId) {
    Debug::LogError(Format("此高端区已经解锁 或是 不存在这个ID的高端区  请检查！！！{0}", areaId));
}

/// Call this when the camera has moved to the area. Opens the area now, or later if the player has left the home map.
void OpenGrantedArea(int areaId) {
    // Asks again, because the area may have been opened or the map left during the camera move.
    if (MapMgr::IsUnlockHighEndArea(areaId)) {
        const MapUnlcokCache& area = MapMgr::mapUnlockCacheDict().at(areaId);
        if (area.slider) {
            area.slider->RunUnlock(false);
        } else {
            MapMgr::UnlockTerrain(area.data, false);
        }
    } else if (!MapMgr::IsHomeInPlay()) {
        MapMgr::UnlockHighEndArea(areaId);
    }
}

void RemoveAnniversaryMarker() {
    // The pointer is cleared before the marker is recycled. The outline must go too, or the next
    // user of the pooled object would inherit it.
    MapObject* marker = std::exchange(MapMgr::anniversaryUnlockMapObject, nullptr);
    if (!marker) return;
    marker->RevertMaterialToDefault();
    MapMgr::RecyleEntityMapObjectToPool(*marker);
    NextSeal::IsSeallockEffective = false;
}

}  // namespace

OrderedMap<int, MapUnlcokCache>& BoardUnlock::mapUnlockCacheDict() {
    static auto* areas = new OrderedMap<int, MapUnlcokCache>;
    return *areas;
}

std::vector<int>& BoardUnlock::allLockIndexList() {
    static constinit std::vector<int> ids;
    return ids;
}

std::vector<int>& BoardUnlock::pendingUnlockAdvancedAreaId() {
    static constinit std::vector<int> ids;
    return ids;
}

// Stops the animations first, so that none of them runs on while the signs and entries are
// removed.
void BoardUnlock::ClearUnlockAreas() {
    sealed_area::StopAnimations();
    for (auto& [id, area] : mapUnlockCacheDict()) TakeWidget(area);
    mapUnlockCacheDict().clear();
    BoardEvents::areasCleared();
    RemoveAnniversaryMarker();
}

// --- home map

void BoardUnlock::MapUnlockInit() {
    if (MapMgr::CountForestEffects() > 0) Debug::LogError("The forest of the last map still has its effects");
    auto& locked = MapMgr::allLockIndexList();
    locked.clear();
    for (const auto& row : TableDataMgr::GetAllMapUnlockDatas(true)) {
        if (KindOf(*row) == MajorActivityB_ScoreUnlock || !sealed_area::IsLocked(row->area)) continue;
        locked.push_back(row->id);
        const auto [entry, isNew] = MapMgr::mapUnlockCacheDict().emplace(row->id, MapUnlcokCache{false, row, {}});
        // An entry left from an earlier run keeps its sign, and its cells are not subtracted a
        // second time.
        if (!isNew) continue;
        // The list holds two numbers for each cell, so 12 numbers mean 6 cells.
        if (IsHighEnd(*row)) MapMgr::effectiveBlocksCount -= static_cast<int>(row->area.size() / 2);
        // High-end areas get a sign at once, others only among the first three locked rows. With
        // the rows ordinary, high-end, ordinary, ordinary, the last is the fourth and has to wait
        // for DoClearJobAfterUnlockTerrain.
        if (IsHighEnd(*row) || std::ssize(locked) <= kAreasOnOffer) GiveWidget(entry->second);
    }
    MapMgr::SealLockMapGridAddEffectInit(0, 0);
    // Has to follow the loop, because opening an area looks up its entry in the cache.
    MapMgr::OpenPendingAreas();
}

void BoardUnlock::UnlockTerrain(RowPtr<MapUnlockData> unlockData, bool unlockByLevel) {
    if (!sealed_area::IsLocked(unlockData->area)) return;  // already opening
    SendServerUnlockTerrain(unlockData, unlockByLevel);
    if (IsIn(GameState::MainSceneMode) && unlockData->id == kFirstArea) {
        GuideProgress::CompleteSection(TutorialSection::NewMandatory_UnLockForest, true);
    }
    for (MapGrid* cell : sealed_area::CellsOf(unlockData->area)) sealed_area::Open(*cell);
    sealed_area::RunAnimation(PlayAnimation(std::move(unlockData)));
}

// On other maps this returns at once and leaves the seal data of the cells alone. An area that
// opens by payment or by level is reported only if unlockByLevel is true.
void BoardUnlock::SendServerUnlockTerrain(const RowPtr<MapUnlockData>& unlockData, bool unlockByLevel) {
    if (!IsIn(GameState::MainSceneMode)) return;
    const auto kind = KindOf(*unlockData);
    // Do not report areas that were bought with real money, because the server opens them itself.
    if (kind == MonsterPowerUnlock || kind == ConsumeDiamondUnlock ||
        (kind == WhateverRechargeOrReachLevel && unlockByLevel)) {
        GameProto::Unlock_foggy_event event;
        event.set_id(static_cast<unsigned>(unlockData->id));
        NetMgr::CacheSend(CmdProto::UnlockFoggyCoord, event, MapMode::Normol);
    }
    if (IsHighEnd(*unlockData)) {
        TDGAModel::UserRightEvent(TDGAModel::Event_Unlock_Advanced_Area, "高端地ID", unlockData->id);
    } else {
        TDGAModel::UserDefineEvent(SelfEvent::MAP_UNLOCK, TextOf(unlockData->id));
    }
    if (unlockData->commentReward.size() >= 2 && ZorvGameCallNative::IsRateEnabled()) {
        UIMgr::ShowUI("GuideCommentUI", unlockData);
    }
    for (MapGrid* cell : sealed_area::CellsOf(unlockData->area)) ClearUnlockSeallockRelatedData(cell->point, *cell);
}

// Takes the row by value, so that the coroutine keeps its own handle while it waits. The entry and
// its sign are removed only after the seals are lifted.
Task BoardUnlock::PlayAnimation(RowPtr<MapUnlockData> unlockData) {
    Event_UnLockHighArea(unlockData->id);
    co_await sealed_area::LiftSeals(unlockData->area);
    DoClearJobAfterUnlockTerrain(*unlockData);
}

void BoardUnlock::UnlockMapGrid(int x, int y) {
    MapGrid* cell = MapMgr::GetMapGridData(x, y);
    if (!cell || !cell->sealLock) return Debug::LogFormat("No seal to lift at {0}, {1}", x, y);
    AnimMgr::PlaySeallockObjectDisappearAnimation(cell->sealLock->Object(), [x, y, lifted = cell->weak_from_this()] {
        const auto still = lifted.lock();  // null if the map was cleared during the animation
        // Comparing the pointers rejects an old cell that something still holds after a new map
        // has put another cell at this point.
        if (still && still.get() == MapMgr::GetMapGridData(x, y)) sealed_area::Uncover(*still);
    });
}

void BoardUnlock::DoClearJobAfterUnlockTerrain(const MapUnlockData& mapUnlockData) {
    // Copied, so that nothing below reads the row after the entry with its handle is erased.
    const int id = mapUnlockData.id;
    auto& areas = mapUnlockCacheDict();
    if (!areas.contains(id)) return;
    areas.at(id).isUnlock = true;
    TakeWidget(areas.at(id));
    std::erase(allLockIndexList(), id);
    areas.erase(id);
    // The opened area is erased by now, so its missing sign cannot be found here. If the remaining
    // areas all have signs, nothing more happens.
    const auto next = std::ranges::find_if(areas, [](const auto& entry) { return !entry.second.slider; });
    if (next != areas.end()) GiveWidget(next->second);
}

// --- high-end areas

void BoardUnlock::ShowUnlockHighEndArea(MapUnlockSlider& mapUnlockSlider) {
    HighEndEvents::Tapped(mapUnlockSlider.MapUnlockData()->id);
    if (auto* window = UIMgr::ShowUI<AdvancedAreaUnlockTipUICtrl>("AdvancedAreaUnlockTipUI")) {
        window->InitData(mapUnlockSlider);
    }
}

// A locked area in the cache gets the camera and is then opened. Any other id is an error while
// the home map is in play; at other times it is stored, once, for OpenPendingAreas.
void BoardUnlock::UnlockHighEndArea(int areaId) {
    // Close the windows that sell areas: the player must see the new land, and not pay for it again.
    for (const char* sale : {"AdvancedAreaUnlockTipUI", "AllActivityUI"}) {
        if (UIMgr::IsOpen(sale)) UIMgr::HideUI(sale);
    }
    if (IsUnlockHighEndArea(areaId)) {
        HighEndEvents::Unlocked(areaId);
        const MapUnlockData& row = *mapUnlockCacheDict().at(areaId).data;
        const Vec3 place = MapMgr::GetWorldPosByPoint(sealed_area::WidgetPlace(row.area, row.barPos));
        // Captures the id, not the row or the entry, because the cache can be cleared during the
        // move.
        CameraGestureMgr::Instance()->MoveCamera(place, 0.5f, [areaId] { OpenGrantedArea(areaId); });
    } else if (MapMgr::IsHomeInPlay()) {
        LogNoSuchArea(areaId);
    } else if (std::ranges::count(pendingUnlockAdvancedAreaId(), areaId) == 0) {
        pendingUnlockAdvancedAreaId().push_back(areaId);
    }
}

void BoardUnlock::OpenPendingAreas() {
    // The list is emptied before the loop, since UnlockHighEndArea can add ids to it again.
    for (const int id : std::exchange(pendingUnlockAdvancedAreaId(), {})) {
        // the area may be open in the loaded data already
        if (IsUnlockHighEndArea(id)) UnlockHighEndArea(id);
    }
}

// --- anniversary map

void BoardUnlock::MarkNextAnniversaryArea() {
    const auto row = TableDataMgr::GetSingleExpansionMapUnlockData(NextSeal::SeallockId);
    if (!row || row->itemsPlace.size() < 2) return;
    MapMgr::CreateAnniversaryUnlockMapObject(row->itemsPlace[0], row->itemsPlace[1], *row);
}

void BoardUnlock::CreateAnniversaryUnlockMapObject(int x, int y, const ExpansionMapUnlockData& unlockData) {
    MapObject& marker = MapMgr::GetInstanceById(unlockData.needItems);
    marker.ChangeMaterialToFillOutline();
    anniversaryUnlockMapObject = &marker;
    MapMgr::entityRenderer->CheckSoringOrderTag(marker.Object());
    MapMgr::SetMapObjectToNormolPostion(marker, {x, y});
    NextSeal::IsSeallockEffective = true;
}

void BoardUnlock::UnlockTerrain(RowPtr<ExpansionMapUnlockData> unlockData) {
    if (!anniversaryUnlockMapObject) return;
    TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Unlock_Terrain, TextOf(unlockData->id));
    if (const MapGrid* marked = MapMgr::GetMapGridData(anniversaryUnlockMapObject->StaticPos())) {
        VFXMgr::PlayDeadLandCuredVFX(*marked);
    }
    // The number goes up first, because MarkNextAnniversaryArea reads it. The old marker must also
    // be gone before a new one is made: its removal sets IsSeallockEffective to false, and the new
    // marker sets it to true again.
    ++NextSeal::SeallockId;
    RemoveAnniversaryMarker();
    const auto next = TableDataMgr::GetSingleExpansionMapUnlockData(NextSeal::SeallockId);
    const bool hasNext = next && next->itemsPlace.size() >= 2 && IsIn(GameState::AnniversaryScene);
    for (MapGrid* cell : sealed_area::CellsOf(unlockData->area)) {
        sealed_area::Open(*cell);
        // The next marker appears as soon as its own cell is open. If that cell lies outside this
        // area, no marker is made here.
        if (hasNext && cell->point == Point(next->itemsPlace[0], next->itemsPlace[1])) MarkNextAnniversaryArea();
    }
    sealed_area::RunAnimation(PlayAnimation(std::move(unlockData)));
}

// Raises no event and does no clean-up, unlike the version for the home map, because these areas
// have no cache entry or sign.
Task BoardUnlock::PlayAnimation(RowPtr<ExpansionMapUnlockData> unlockData) {
    return sealed_area::LiftSeals(unlockData->area);
}
