/*
 * Keeps registries of the creatures on the board and on the anniversary map, and line-up records
 * for those added in the main scene. Initialised creatures arrive through the event set in Init,
 * and AddMonster fills both stores. Removal is split: RemoveMonster drops the registry entry,
 * RemoveMonsterLineUpdateData the record. The registries hold plain pointers and own nothing, so a
 * creature has to be removed before it is destroyed.
 */
#include "map/creatures/monster_mgr.h"

#include <algorithm>
#include <map>
#include <unordered_map>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "map/board/map_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "ui/pools/generic_pool.h"

constinit Event<void(MapObject&)> MonsterMgr::Event_RemoveMonster;
constinit Event<void(const PlunderLineUpData&)> MonsterMgr::Event_RemoveLineUp;

namespace {
/// The creatures of one map. If two have the same id, the first one is kept.
struct Registry {
    std::unordered_map<int, MapObject*> byId;
    std::vector<MapObject*> list;

    void Add(MapObject& creature) {
        // The list grows only if the id was new, which keeps it in step with the map.
        if (byId.emplace(creature.MonsterOnlyId(), &creature).second) list.push_back(&creature);
    }
    void Remove(int onlyId) {
        // An unknown id gives an empty node, and nothing is erased.
        if (const auto removed = byId.extract(onlyId)) std::erase(list, removed.mapped());
    }
    MapObject* Find(int onlyId) const {
        const auto found = byId.find(onlyId);
        return found == byId.end() ? nullptr : found->second;
    }
};

// Only `byId` shares ownership of the records. The other two hold plain pointers to them, so a
// record must leave all three together.
struct LineUps {
    std::unordered_map<int, std::shared_ptr<PlunderLineUpData>> byId;
    std::vector<PlunderLineUpData*> list;
    std::map<MonsterType, std::vector<PlunderLineUpData*>> byRole;
};

Registry& OnMap() {
    static Registry registry;
    return registry;
}
Registry& OnAnniversaryMap() {
    static Registry registry;
    return registry;
}
LineUps& Records() {
    static LineUps records;
    return records;
}

// Searches the board first, so its creature wins if both registries hold the same id.
MapObject* FindCreature(int onlyId) {
    MapObject* shown = OnMap().Find(onlyId);
    return shown ? shown : OnAnniversaryMap().Find(onlyId);
}

/// Adds the creature to the registry of its map, if the map has one. Returns true if the creature belongs to the
/// board's list of active creatures.
bool Register(MapObject& creature) {
    const GameState state = GlobalVariable::GetGameState();
    if (creature.IsInAnniversary()) {
        // Registered even while its map is not shown, but then hidden and kept off the board. In
        // the anniversary scene it continues below and ends up in both registries.
        OnAnniversaryMap().Add(creature);
        if (state != GameState::AnniversaryScene) {
            creature.Object().SetActive(false);
            return false;
        }
    } else if (state == GameState::LevelModel) {
        // Active on the board but in no registry, so GetMonster does not find it.
        return true;
    } else if (creature.MonsterOnlyId() < 1 ||
               (state != GameState::MainSceneMode && state != GameState::EventTemplate &&
                state != GameState::AnniversaryScene)) {
        return false;
    }
    OnMap().Add(creature);
    return true;
}

void AddLineUpRecord(const MapObject& creature) {
    const int onlyId = creature.MonsterOnlyId();
    if (Records().byId.contains(onlyId)) {
        // The existing record stays. While the map loads, a repeated id is accepted without an
        // error.
        if (!MapMgr::isMapInitializeLoading)
            Debug::LogError("添加LineUpdateData时发现重复onlyId" + std::to_string(onlyId));
        return;
    }
    const auto record = PlunderLineUpData::Pool().GetInstance();
    record->monsterData = TableDataMgr::GetSingleMonsterAttributesData(creature.Id());
    record->objectData = creature.BasicData();
    record->monsterOnlyId = onlyId;
    record->monsterName = GlobalVariable::GetMonsterName(creature);
    // Removal looks up the role again through the same call, so a role that changed in between
    // would leave a stale pointer in this list.
    Records().byRole[creature.MonsterEnumType()].push_back(record.get());
    Records().list.push_back(record.get());
    Records().byId.emplace(onlyId, record);
}
}  // namespace

void MonsterMgr::Init() {
    MapObject::Event_MonsterInitializeGameDataFinish.Set(&AddMonster);
}

bool MonsterMgr::AddMonster(MapObject& creature) {
    const bool isActive = Register(creature);
    // Does not depend on `isActive`: an anniversary creature that is hidden in the main scene
    // still gets a record.
    if (IsIn(GameState::MainSceneMode) && creature.MonsterOnlyId() >= 1) AddLineUpRecord(creature);
    return isActive;
}

void MonsterMgr::RemoveMonster(int onlyId) {
    const MapObject* creature = FindCreature(onlyId);
    if (!creature) return;
    if (creature->IsInAnniversary()) {
        OnAnniversaryMap().Remove(onlyId);
        // Mirrors Register, which puts an anniversary creature on the board's list only in its own
        // scene.
        if (!IsIn(GameState::AnniversaryScene)) return;
    }
    OnMap().Remove(onlyId);
}

void MonsterMgr::ClearMonster() {
    // Forgets the pointers only; the creatures and the line-up records are left alone.
    OnMap() = {};
    OnAnniversaryMap() = {};
}

void MonsterMgr::ReserveOnlyId(int onlyId) {
    MapMgr::Reserve(MapMgr::monsterOnlyStartId, onlyId);
}

bool MonsterMgr::HasMonster(int onlyId) {
    // Looks at the board alone, while GetMonster also searches the anniversary map, so false here
    // does not mean that GetMonster returns null.
    return OnMap().byId.contains(onlyId);
}
MapObject* MonsterMgr::GetMonster(int onlyId) {
    MapObject* creature = FindCreature(onlyId);
    if (!creature) Debug::LogErrorFormat("生物OnlyID:{0}不存在于玩家数据中", onlyId);
    return creature;
}
int MonsterMgr::AllMonsterCount() {
    return static_cast<int>(OnMap().list.size());
}
const std::vector<MapObject*>& MonsterMgr::AllMapMonsterList() {
    // This is the live list, not a copy: adding or removing a creature while looping over it
    // invalidates the iterators.
    return OnMap().list;
}
const std::vector<MapObject*>& MonsterMgr::AllAnniversaryMonsterList() {
    return OnAnniversaryMap().list;
}

void MonsterMgr::RefreshMonsterSkin(int objectType, int skinId) {
    for (const Registry* registry : {&OnMap(), &OnAnniversaryMap()}) {
        for (MapObject* creature : registry->list) {
            if (creature->ObjectType() != objectType) continue;
            // A creature can be in both registries and come up twice; passing true makes the
            // second switch do nothing.
            creature->SwitchMonsterSkin(skinId, true);
            creature->InitSkinAttackData();
            // Update the name, because creatures that the player has not named are named after their skin.
            auto* record = GetMonsterLineUp(creature->MonsterOnlyId());
            if (record) record->monsterName = GlobalVariable::GetMonsterName(*creature);
        }
    }
}

// --- line-up records

PlunderLineUpData* MonsterMgr::GetMonsterLineUp(int onlyId) {
    const auto found = Records().byId.find(onlyId);
    return found == Records().byId.end() ? nullptr : found->second.get();
}
const std::vector<PlunderLineUpData*>& MonsterMgr::AllMonsterLineUpList() {
    return Records().list;
}
const std::vector<PlunderLineUpData*>* MonsterMgr::GetMonsterLineUpTypeList(MonsterType type) {
    const auto found = Records().byRole.find(type);
    // Null means that the role has had no record since the last clear; once its last record is
    // removed, the list is empty instead.
    return found == Records().byRole.end() ? nullptr : &found->second;
}

void MonsterMgr::RemoveMonsterLineUpdateData(MapObject& creature) {
    if (!IsIn(GameState::MainSceneMode)) return;
    const auto removed = Records().byId.extract(creature.MonsterOnlyId());
    if (!removed) return Debug::LogError("删除LineUpdateData时发现不存在" + std::to_string(creature.MonsterOnlyId()));
    const std::shared_ptr<PlunderLineUpData>& record = removed.mapped();
    std::erase(Records().byRole[creature.MonsterEnumType()], record.get());
    std::erase(Records().list, record.get());
    // The record has left all three containers before listeners run, so they see lists without it.
    // It goes back to the pool only afterwards, because the listeners receive it by reference.
    Event_RemoveLineUp(*record);
    Event_RemoveMonster(creature);
    PlunderLineUpData::Pool().RecycleInstance(record);
}

void MonsterMgr::ClearMonsterLineUpData() {
    // Returns all records at once and, unlike a single removal, raises no events.
    PlunderLineUpData::Pool().RecycleAllInstance();
    Records() = {};
}
