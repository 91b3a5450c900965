// Creates objects and returns them to their pools. The lists and searches are in board_lists.cpp.

#include "map/board/board_registry.h"

#include <charconv>
#include <limits>
#include <unordered_map>

#include "account/notices/net_error_ui_ctrl.h"
#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/game_state.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/player/player_model.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/sprite.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/battle/battle.h"
#include "map/battle/war_layers.h"
#include "map/board/board_listener.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/yoke_helper.h"
#include "map/objects/map_object.h"
#include "map/saves/bad_data_dialog.h"
#include "map/saves/save_in_time.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

constinit Event<void(MapObject&)> BoardRegistry::Event_MapObjectOutPool, BoardRegistry::Event_MapObjectReturnPool,
    BoardRegistry::Event_MapObjectRemove, BoardRegistry::Event_MapObjectPlaced;
constinit Event<void()> BoardRegistry::Event_OneMonsterOutPoolFromMain;
constinit Event<void(int)> BoardRegistry::Event_BiologicalPowerChange;
// The next free ids. `Register` takes one and counts up when it is called with -1; saved ids do
// not move the counters there, which is what `Reserve` is for.
constinit int BoardRegistry::monsterOnlyStartId = 1, BoardRegistry::skyObjOnlyStartId = 1;
constinit int BoardRegistry::biologicalPower = 0;
constinit bool BoardRegistry::isMergeDrage = false, BoardRegistry::delayTriggerControlMonsterLimit = false;
constinit Ref<NetErrorUICtrl> BoardRegistry::ctrl;

namespace {
using enum GameState;
constexpr int kStoneStore = 302, kGoldStore = 303;

// Pools by `tableID`. `MakePool` hands out a reference into the map, which stays valid when
// further pools are added, because an `unordered_map` does not move its elements.
auto& entityPoolDict() {
    static auto* pools = new std::unordered_map<int, ComponentPool<MapObject>>;
    return *pools;
}

// Returns whether the object was listed, which the recycling functions use to recognise objects
// that are not registered. A null list counts as not listed.
bool Unlist(MapMgr::Objects* list, MapObject& item) {
    return list && std::erase(*list, &item) > 0;
}

ComponentPool<MapObject>& MakePool(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    const auto layout = row ? ResMgr::Load<Template>(std::to_string(id)) : nullptr;
    MapObject* pattern = layout ? layout->Get<MapObject>() : nullptr;
    if (!pattern) throw std::invalid_argument("There is no board object " + std::to_string(id));
    // The pool's handlers read `tableID` from the object to find its row, so the pattern must
    // carry it before the pool is made.
    pattern->tableID = id;
    auto& pool = entityPoolDict().try_emplace(id, layout, CommonObjectMgr::PoolParent()).first->second;
    // Floating objects are drawn in front of objects on cells, and creatures in front of both.
    if (row->detachGrid) {
        SceneObject& home = *pool.Parent();
        home.SetLocalZ(home.LocalPosition().z - (IsCreature(*row) ? 0.2f : 0.1f));
        home.SetLocalScale({1, 1, 0});
    }
    // Subscribed before `GetInstanceById` takes the first object, so that this one is set up as
    // well.
    pool.Event_CreatInstance.Add(&MapMgr::Response_PoolCreatPrefab);
    pool.Event_OutPool.Add(&MapMgr::Response_OutPutPrefab);
    return pool;
}

// `sign` is 1 when a creature is registered and -1 when it is given back; both must use the same
// row, or the total drifts. A creature with power 40 takes a total of 100 to 140 and later back to
// 100. Without a row the total stays as it is, but the event is still raised.
void ChangeBiologicalPower(const MapObject& creature, int sign) {
    const auto row = TableDataMgr::GetSingleMonsterAttributesData(creature.Id());
    MapMgr::biologicalPower += row ? sign * row->dragonPower : 0;
    MapMgr::Event_BiologicalPowerChange(MapMgr::biologicalPower);
}

// Passes on a change, not a new ceiling: a store adds its capacity when it appears and subtracts
// the same amount when it leaves. Objects of other types are ignored.
void ChangeCeiling(const MapObject& store, int sign) {
    if (store.ObjectType() != kGoldStore && store.ObjectType() != kStoneStore) return;
    const auto row = TableDataMgr::GetSingleBuildingAttributesData(store.Id());
    if (!row) return;
    if (store.ObjectType() == kGoldStore) {
        PlayerModel::ChangePlayerData(PlayerDataType::GoldCeiling, sign * row->coinStorage);
    } else {
        PlayerModel::ChangePlayerData(PlayerDataType::StoneCeiling, sign * row->stoneStorage);
    }
}

void RegisterCreature(MapObject& creature, int onlyID) {
    if (IsIn(MainSceneMode, EventTemplate, AnniversaryScene)) {
        // The id has to be set before `UpdateMonsterTable`, which is called with it. In other
        // modes no id is assigned here.
        creature.SetMonsterOnlyId(onlyID == -1 ? MapMgr::monsterOnlyStartId++ : onlyID);
    }
    SaveInTime::UpdateMonsterTable(creature.MonsterOnlyId(), &creature);
    if (IsIn(MainSceneMode)) {
        if (GuideProgress::IsTutorialLockAndNotComplete(TutorialSection::UnlockingPlunder)) {
            MapMgr::Event_OneMonsterOutPoolFromMain();
        }
        ChangeBiologicalPower(creature, 1);
    }
}

void Register(MapObject& object, int onlyID) {
    if (!object.SaveData()) {
        // Purification powers stay out of both registries, so `RecycleEntityMapObject` has to
        // accept them without finding them in a list.
        if (object.ObjectType() == ComUtil::Item_Type_LifeEffect) return;
        return MapMgr::noSaveEntityMapObjectDic()[object.Id()].push_back(&object);
    }
    MapMgr::entityMapObjectDic()[object.Id()].push_back(&object);
    // Creatures are handled before floating objects, so a creature takes its id from the creature
    // counter and never from the one for the sky.
    if (object.IsMonster()) return RegisterCreature(object, onlyID);
    if (object.IsFloatingObject() && object.SavePosition()) {
        object.SetSkyOnlyId(onlyID == -1 ? MapMgr::skyObjOnlyStartId++ : onlyID);
    }
}

void WarnOfTooManyCreatures() {
    constexpr int kLimitRow = 301;
    const bool isWarned = MapMgr::ctrl && UIMgr::IsOpen("NetErrorUI");
    if (MapMgr::isMergeDrage || isWarned || MapMgr::isMapInitializeLoading) return;
    const auto row = TableDataMgr::GetSingleClientValueData(kLimitRow);
    // If the row is missing or its text is not a number, `from_chars` leaves the limit at the
    // largest int, and no warning appears.
    int limit = std::numeric_limits<int>::max();
    if (row) std::from_chars(row->value.data(), row->value.data() + row->value.size(), limit);
    // A count equal to the limit is still accepted: with a limit of 50, the warning needs a count
    // of 51.
    if (MonsterMgr::AllMonsterCount() <= limit) return;
    MapMgr::ctrl = UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI");
    if (!MapMgr::ctrl) return;
    MapMgr::ctrl->SetDrageFullTipDetail(L10NMgr::GetText(22900032), L10NMgr::GetText(22900033),
                                        [] { MapMgr::ctrl = nullptr; });
}
}  // namespace

/// Also checks the cells, because both flags are false between clearing one map and loading the next.
bool BoardRegistry::IsInPlay() {
    return !MapMgr::isMapInitializeLoading && !MapMgr::isMapClearing && !MapMgr::MapGrids().IsEmpty();
}

bool BoardRegistry::IsHomeInPlay() {
    return IsIn(MainSceneMode) && IsInPlay();
}

// --- taking objects from their pools

bool BoardRegistry::HasPool(int id) {
    return entityPoolDict().contains(id);
}

// Keeps new ids clear of saved ones: with `nextId` 5, a used id of 9 moves it to 10, and a used id
// of 3 changes nothing. The largest int is skipped because adding 1 would overflow.
void BoardRegistry::Reserve(int& nextId, int usedId) {
    if (usedId >= nextId && usedId < std::numeric_limits<int>::max()) nextId = usedId + 1;
}

// Makes the pool on the first request for an id, so an unknown id throws here, from `MakePool`.
MapObject& BoardRegistry::GetInstanceById(int id) {
    const auto pool = entityPoolDict().find(id);
    return *(pool != entityPoolDict().end() ? pool->second : MakePool(id)).GetInstance();
}

void BoardRegistry::Response_PoolCreatPrefab(MapObject& item) {
    item.InitializeTableData(item.tableID);
    item.CreatInitializeTableData(item.tableID, false);
    MapMgr::MapMgr_createCallback(item);
}

// Called through the pool's `Event_OutPool`. The source depends on what is open at that moment:
// the shop window wins over a war, and with it open `InitEffect` is not called.
void BoardRegistry::Response_OutPutPrefab(MapObject& item) {
    item.InitializeTableData(item.tableID);
    if (UIMgr::IsOpen("ShopUI")) {
        item.SetMapObjectSourcesType(MapObejctSourcesType::ShopBuy);
    } else {
        item.SetMapObjectSourcesType(Battle::IsWarOn() ? MapObejctSourcesType::None
                                                       : MapObejctSourcesType::NewGeneration);
        item.InitEffect();
    }
}

MapObject& BoardRegistry::CreateMapObject(int id, int onlyID) {
    MapObject& object = GetInstanceById(id);
    // Registration comes before the event because it assigns the unique id, and
    // `Response_MapObjectOutPool` reads that id to find duplicates.
    Register(object, onlyID);
    Event_MapObjectOutPool(object);
    // While a map is loading, the extra data is not initialised here and the creature limit is not
    // scheduled for a check.
    if (!MapMgr::isMapInitializeLoading) {
        if (object.IsFloatingObject()) object.InitializeExtraGameData();
        if (object.IsMonster() && IsIn(MainSceneMode)) delayTriggerControlMonsterLimit = true;
    }
    object.ResetMemberVariables();
    if (object.IsMonster()) object.InitMonsterSkin();
    return object;
}

void BoardRegistry::Response_MapObjectOutPool(MapObject& item) {
    BoardListener::Listen(item);
    // Objects created while a map loads do not raise the ceilings here; only those that appear
    // during play at home do.
    if (IsInPlay() && IsIn(MainSceneMode)) ChangeCeiling(item, 1);
    if (item.IsMonster() && MapKind::Current().IsGarden()) {
        // Two creatures with one id would share an entry, and removing one by its id would hit the
        // other. The player sees a dialog, then the exception stops the creation.
        if (MonsterMgr::HasMonster(item.MonsterOnlyId())) {
            BadDataDialog::Show(L10NMgr::GetText(BadDataDialog::kCreatureTwice));
            throw std::runtime_error("生物OnlyId重复" + std::to_string(item.MonsterOnlyId()));
        }
        WarnOfTooManyCreatures();
    }
    if (item.IsZombies()) {
        zombieList().push_back(&item);
        monsterAttackList().push_back(&item);
    }
    const bool floats = (item.IsMonster() || item.IsZombies()) && !MapKind::Current().IsBattlefield();
    if (floats && IsInPlay()) floatingAnimationList().push_back(&item);
}

// --- returning objects to their pools

void BoardRegistry::RecycleEntityMapObject(MapObject& item) {
    MapMgr::RemoveAutoMergeEntity(item);
    // `Id()` must still be the id under which `Register` listed the object, or it will not be
    // found.
    if (Unlist(GetMapObjectEntityListByID(item.Id()), item)) {
        // Raised after the object has left the registry but before it is reset, so handlers can
        // still read its ids.
        Event_MapObjectReturnPool(item);
        const bool leavesHome = IsIn(MainSceneMode) && !MapMgr::isMapClearing;
        if (item.IsMonster()) {
            SaveInTime::UpdateMonsterTable(item.MonsterOnlyId(), nullptr);
            // Also done while the map is being cleared, so the power falls back creature by
            // creature. The limit check below is only scheduled if the home map stays in play.
            if (IsIn(MainSceneMode)) ChangeBiologicalPower(item, -1);
            if (leavesHome) delayTriggerControlMonsterLimit = true;
        }
    } else if (item.SaveData()) {
        for (const auto& cell : item.StaticMapGridList()) Debug::Log(cell->point.ToString());
        return Debug::LogErrorFormat("An object {0} that is not registered was given back", item.Id());
    } else {
        // The result is ignored on purpose: purification powers are not listed and still have to
        // reach their pool.
        Unlist(GetNoSaveMapObjectEntityListByID(item.Id()), item);
        Event_MapObjectReturnPool(item);
    }
    RecyleEntityMapObjectToPool(item);
}

// Stricter than `RecycleEntityMapObject`: an object that is not listed is logged and not pooled,
// so purification powers cannot be returned this way.
void BoardRegistry::RecycleNoSaveEntityMapObject(MapObject& item) {
    if (!Unlist(GetNoSaveMapObjectEntityListByID(item.Id()), item)) {
        return Debug::LogErrorFormat("An unsaved object {0} that is not registered was given back", item.Id());
    }
    Event_MapObjectReturnPool(item);
    RecyleEntityMapObjectToPool(item);
}

// The event comes first, while the object still has its associations. The pool is looked up by
// `tableID`, not `Id()`, and `at` throws if no pool exists for it.
void BoardRegistry::RecyleEntityMapObjectToPool(MapObject& item) {
    Event_MapObjectRemove(item);
    item.ReturnPoolClearAssociation();
    entityPoolDict().at(item.tableID).RecycleInstance(&item);
}

// `GetInstanceById` does not register the object, so nothing is unlisted and no board event is
// raised. The layers are set back here because the same pool also serves the board.
void BoardRegistry::RecycleEntityForUIMapObject(MapObject& item) {
    item.ReturnPoolClearAssociation();
    WarLayers::SetBaseLayer(item.Object());
    item.Object().SetLayer("DragObject", true);
    const SceneObject* shadow = item.Object().Child("Shadow");
    if (auto* sprite = shadow ? shadow->Get<Sprite>() : nullptr) {
        sprite->SetSortingLayer("Floating");
        sprite->SetSortingOrder(-1);
    }
    entityPoolDict().at(item.tableID).RecycleInstance(&item);
}

void BoardRegistry::Response_MapObjectReturnPool(MapObject& item) {
    BoardListener::StopListening(item);
    // Clearing the board leaves the ceilings untouched, so that unloading the home map does not
    // cost the player storage.
    if (IsIn(MainSceneMode) && !MapMgr::isMapClearing) ChangeCeiling(item, -1);
    if (item.IsMonster()) {
        std::erase(activeMonsterList(), &item);
        MonsterMgr::RemoveMonster(item.MonsterOnlyId());
        if (IsHomeInPlay()) MapObject::Event_RemoveMonsterWhenGameProgress(item);
    }
    LeaveCategories(item);
    // These lists hold plain pointers, and the pool reuses the object. A leftover entry would
    // point to whatever it becomes next. Erasing from a list that does not contain it does
    // nothing.
    if (item.IsMonster() || item.IsZombies()) {
        for (Objects* list : {&zombieList(), &monsterAttackList(), &sleepMonsterList(), &floatingAnimationList()}) {
            std::erase(*list, &item);
        }
    }
}
