/*
 * Connects the board with the rest of the game. `Created` stores the host in `instance` and
 * subscribes the handlers; from then on they react to diamonds, levels, game states and the
 * camera, while `Step` does the regular work. Handlers that touch the scenery return early if
 * there is no host. `ClearAllMapData` takes a map apart in a fixed order: running work and
 * effects, objects, tile layers, cells, and finally the lists of creatures.
 */
#include "map/board/board_host.h"

#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/res_mgr.h"
#include "engine/base/log.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/board_events.h"
#include "map/board/evolution_entrance.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/focus_collect.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/purify_progressbar.h"
#include "map/land/released_powers.h"
#include "map/objects/map_object.h"
#include "map/saves/save_in_time.h"
#include "map/tilemap/tile_map.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/tip_fly_mgr.h"
#include "ui/pools/pool_mgr_notice_tip_item.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

constinit bool BoardHost::isMapClearing = false, BoardHost::ignoreHighArea = false;
constinit int BoardHost::costDiamondTotal = 0;
constinit Event<void()> BoardHost::Event_CostDiamondTotal;

namespace {
constinit Ref<BoardHost> instance;

/// Subscribes a handler only once, even if the main scene is loaded again.
template <class Signature, class Handler>
void Hear(Event<Signature>& event, Handler handler) {
    event.Remove(handler);
    event.Add(handler);
}

/// Calls `giveBack` for each object and empties the lists. Always takes the first object of a list, because a call may
/// also remove others.
void EmptyRegistry(OrderedMap<int, MapMgr::Objects>& registry, void (*giveBack)(MapObject&)) {
    for (std::size_t i = 0; i < registry.size(); ++i) {
        for (MapMgr::Objects& list = registry.At(i).second; !list.empty();) {
            MapObject* object = list.front();
            Guarded([&] { giveBack(*object); });
            // Erase it here in any case. If it were still the first one after the call, the loop
            // would never end.
            std::erase(list, object);
        }
    }
}

void GiveBackAllObjects() {
    Guarded(&ReleasedPowers::Drop);
    Guarded(&MapMgr::ClearUnlockAreas);
    // Objects on cells go first, by the normal removal. A 2 x 2 object is met at one of its cells,
    // and its removal empties the other three, so it is not removed again. The registries below
    // then yield what no cell holds, such as a dragged object.
    for (const auto& cell : MapMgr::MapGrids()) {
        if (cell->entity && cell->entity->BasicData()) Guarded([&] { MapMgr::RemoveMapObjectEntity(*cell->entity); });
    }
    const auto giveBack = [](MapObject& object) {
        // A dragged object still lists the cells that it was lifted from. It must not keep them when it is reused.
        object.StaticMapGridList().clear();
        MapMgr::RecycleEntityMapObject(object);
    };
    EmptyRegistry(MapMgr::entityMapObjectDic(), giveBack);
    EmptyRegistry(MapMgr::noSaveEntityMapObjectDic(), giveBack);
    MapMgr::noSaveEntityMapObjectDic().clear();
}

void ShowHomeEntrances(const BoardHost& host, bool show) {
    for (const auto& entrance :
         {host.evolutionaryEntrance, host.dailyReward, host.anniversaryEntrance, host.skinPiecesEntrance}) {
        entrance->SetActive(show);
    }
    // These two stay hidden whatever `show` says.
    host.qitianleEntrance->Object().SetActive(false);
    host.miraclePlacementEntrance->SetActive(false);
}
}  // namespace

MapMgr* BoardHost::Instance() {
    // The cast is unchecked, so the stored host must be a `MapMgr`. Before `Created` has run, the
    // result is null.
    return static_cast<MapMgr*>(instance.Get());
}

void BoardHost::Created() {
    // Set this before subscribing, because several of the handlers do nothing without it.
    instance = this;
    Hear(PlayerModel::Data().Event_DiamondChange, &DiamondChange);
    Hear(PlayerModel::Data().Event_LevelChanged, &PlayerLevelChanged);
    Hear(UIMgr::Event_UIShow, &EventUIShow);
    Hear(UIMgr::Event_UIHide, &EventUIHide);
    Hear(GlobalVariable::Event_GameStateChange, &EventGameStateChange);
    Hear(MapMgr::Event_MapInitialzeLoadFinish, &PlayerLevelChanged);
    Hear(MapMgr::Event_MapObjectReturnPool, &MapMgr::Response_MapObjectReturnPool);
    Hear(MapMgr::Event_MapObjectOutPool, &MapMgr::Response_MapObjectOutPool);
    Hear(ResMgr::Event_LocalResInitFinish, &InitRes);
    Hear(CameraGestureMgr::Event_CameraScaled, &OnCameraScaled);
    MapMgr::BindLayers(Object());
    Guarded(&MapMgr::InitClickToCollectDic);

    AnimMgr::PlayWeekCardItemAnimation(*evolutionaryEntrance, 0);
    AnimMgr::PlayWeekCardItemAnimation(*dailyReward, 0.5f);
    AnimMgr::PlayWeekCardItemAnimation(*skinPiecesEntrance, 0.75f);
    // The entrances stay hidden until the game state changes to `MainSceneMode`.
    ShowHomeEntrances(*this, false);
}

void BoardHost::InitRes() {
    MapMgr::LoadTiles();
    MapMgr::InitializePool();
}

void BoardHost::Step(float) {
    // The state is tested first, so a request made elsewhere waits for the home map.
    // `std::exchange` then resets the flag as it reads it, so several requests lead to one call.
    if (IsIn(GameState::MainSceneMode) && std::exchange(MapMgr::delayTriggerControlMonsterLimit, false)) {
        Guarded(&MapMgr::ControlMonsterLimit);
    }
    Guarded(&MapMgr::MonsterRelatedUpdate);
    SaveInTime::Update();
    LocalCache::Update();
}

// --- clearing

void BoardHost::ClearAllMapData() {
    // Stop loading before anything else, or it could go on filling a map that is being emptied.
    MapMgr::StopLoadTask();
    // Finish the camera's movement now, so that its callbacks still run.
    if (const auto* camera = CameraGestureMgr::Instance()) CompleteTweens(*camera);
    FocusCollect::DeleteAllCollectingSprite();
    MapMgr::ClearSealLockMapGridEffect();
    TipFlyMgr::ClearAllTipFly();
    CommonObjectMgr::ClearTip();
    ClearExtraPool();
    VFXMgr::Clear();
    // Without cells or a host, only the steps above are done.
    if (MapMgr::MapGrids().IsEmpty() || !instance) return;

    // Marks the time in which objects and layers are taken apart. It is reset at the end, so do
    // not return in between.
    isMapClearing = true;
    // Objects must go while the cells and layers still exist, because their removal looks up the
    // anchor's cell and updates the entity layer.
    GiveBackAllObjects();
    // Each layer returns its pieces to their pools and unlinks them from their cells.
    for (const auto& layer : {MapMgr::wallMap, MapMgr::vegetationMap, MapMgr::entityMap, MapMgr::sealLockMap}) {
        Guarded([&] { layer->CompleteReset(); });
    }
    MapMgr::MapGrids() = {};
    MapMgr::placedGridList().clear();
    MapMgr::unlockAndCuredTerrainList().clear();
    ClearMapObjectWhenClearMap();
    isMapClearing = false;
}

void BoardHost::ClearExtraPool() {
    for (const auto& [cell, bar] : PurifyProgressbar::DisplayInfoDict()) {
        // An entry may have no bar. The bars are dismissed before the dictionary forgets them.
        if (bar) bar->TimerRemove();
    }
    PurifyProgressbar::DisplayInfoDict().clear();
}

void BoardHost::ClearMapObjectWhenClearMap() {
    // These are accessor functions, so each is called to reach its list. Only the entries are
    // dropped here; `GiveBackAllObjects` has already dealt with the objects.
    for (const auto list : {&MapMgr::activeMonsterList, &MapMgr::sleepMonsterList, &MapMgr::sleepBuildingList,
                            &MapMgr::monsterAttackList, &MapMgr::enemyAttackList, &MapMgr::foundationList,
                            &MapMgr::zombieList, &MapMgr::monsterHaverstList, &MapMgr::exchangeActivityItemList}) {
        list().clear();
    }
    MonsterMgr::ClearMonster();
}

// --- small services

OrderedMap<int, int>& BoardHost::clickToCollectTipDic() {
    static auto* seen = new OrderedMap<int, int>;
    return *seen;
}

void BoardHost::SetCostDiamondTotal(int total) {
    // The event carries no value, so store the total first for listeners that read it.
    costDiamondTotal = total;
    Event_CostDiamondTotal();
}

void BoardHost::DiamondChange(int amount) {
    // Spending arrives as a negative amount, so subtracting it raises the total: 100 with a change
    // of -30 becomes 130. Gains do not count, nor does spending outside the home map or while
    // `ignoreHighArea` is set.
    if (amount < 0 && IsIn(GameState::MainSceneMode) && !ignoreHighArea) SetCostDiamondTotal(costDiamondTotal - amount);
}

// --- scenery around the board

void BoardHost::EventGameStateChange(GameState state) {
    if (!instance) return;
    ShowHomeEntrances(*instance, state == GameState::MainSceneMode);
    if (state == GameState::LoginModel) PoolMgr_NoticeTipItem::RecycleAllNoticeTipItem();
    // Comes last, so that listeners find the entrances already shown.
    if (state == GameState::MainSceneMode) BoardEvents::entrancesShown();
}

void BoardHost::PlayerLevelChanged() {
    // Wait until the home map is loaded, because the camera may have to move to an entrance there. This function is
    // then called again.
    if (!instance || !IsIn(GameState::MainSceneMode) || MapMgr::isMapInitializeLoading) return;
    constexpr int kNotShown = 0, kShown = 1;
    const int stage = PlayerProfile::LoadEvolutionarySystemStart();
    // The player may have already used the entrance on another device.
    const bool isNew = PlayerModel::Data().Level() >= EvolutionEntrance::EvolutionOpenLevel && stage <= kShown &&
                       !GuideProgress::IsTutorialComplete(TutorialSection::PurificationHouse);
    // Set this in any case: the hand may still be visible from the previous player on this device.
    instance->evolutionaryHand->SetActive(isNew);
    // The hand appears at both stages, but the camera moves only at the first. Stage 0 becomes 1
    // below, so a later call shows the hand again and leaves the camera alone.
    if (!isNew || stage != kNotShown) return;
    PlayerProfile::SaveEvolutionarySystemStart(kShown);
    CameraGestureMgr::Instance()->MoveCamera(instance->evolutionaryEntrance->Position(), 1);
}

void BoardHost::EvolutionaryHandHide() {
    // Does not change the saved stage, so `PlayerLevelChanged` can show the hand again as long as
    // its conditions hold.
    if (instance) instance->evolutionaryHand->SetActive(false);
}

void BoardHost::OnCameraScaled(float) {
    RefreshAnniversaryCloudScale();
}

void BoardHost::RefreshAnniversaryCloudScale() {
    if (!instance || !IsIn(GameState::AnniversaryScene)) return;
    const CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    const float range = camera.maxOrthographicSize - camera.minOrthographicSize;
    // 0 is the closest view and 1 the widest. Equal limits would divide by zero, so they count as
    // the closest view.
    const float far = range > 0 ? Clamp01((camera.OrthographicSize() - camera.minOrthographicSize) / range) : 0;
    // With limits 4 and 8, a size of 6 gives `far` 0.5 and a scale of 1.2. The cloud shrinks from
    // 1.4 to 1 as the view widens.
    const float scale = 1.4f - 0.4f * far;
    instance->anniversaryCloud->SetLocalScale({scale, scale, 1});
}
