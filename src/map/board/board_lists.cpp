// The lists of `BoardRegistry` and the searches in them.

#include <algorithm>
#include <array>

#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "engine/base/debug.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/weather/leaf_mgr.h"
#include "protocol/messages.h"

namespace {
using Objects = BoardRegistry::Objects;

/// Returns the container that the accessor `kFunction` returns, such as `zombieList`. Creates it on first use, and
/// never destroys it.
template <auto kFunction>
auto& Lasting() {
    // Each accessor is a different template argument and so gets its own container, even where the
    // types are equal, as for zombieList and foundationList. The call inside decltype is never
    // run, so there is no recursion.
    static auto* container = new std::remove_reference_t<decltype(kFunction())>;
    return *container;
}

/// Returns the lists that contain this object while it is on cured land. Some entries are null.
std::array<Objects*, 6> CategoriesOf(const MapObject& item) {
    if (!item.BasicData()) return {};
    const auto when = [](bool belongs, Objects& list) { return belongs ? &list : nullptr; };
    // The tests are independent, so a harvestable foundation belongs to two lists at once.
    // LeaveCategories runs the same tests to find the lists to clean, so an object must leave
    // before a value tested here changes, or it stays behind in its old list.
    return {when(item.BasicData()->canHarvest, MapMgr::monsterHaverstList()),
            when(item.ObjectType() == MapObject::Foundation_ObjectType, MapMgr::foundationList()),
            when(item.HousesSleepers(), MapMgr::sleepBuildingList()),
            when(item.DestructType() == DestructType::DestroyedByAlly, MapMgr::monsterAttackList()),
            when(item.DestructType() == DestructType::DestroyedByEnemy, MapMgr::enemyAttackList()),
            when(item.Id() == MapObject::OBJECT_ID_EXCHANGE_ITEM, MapMgr::exchangeActivityItemList())};
}

/// Adds an object to its lists, unless it is already there.
void JoinCategories(MapObject& item) {
    for (Objects* list : CategoriesOf(item)) {
        // Recording the same object again must not add a second entry. The search starts at the
        // back, where recently added objects are found soonest.
        if (list && std::find(list->rbegin(), list->rend(), &item) == list->rend()) list->push_back(&item);
    }
}

Objects* ListOf(OrderedMap<int, Objects>& registry, int id) {
    // Uses find because operator[] on a map would add an empty list for each unknown id. The
    // result points to the registry's own list and not to a copy.
    const auto found = registry.find(id);
    return found == registry.end() ? nullptr : &found->second;
}

template <class Test>
Objects SavedWhere(Test test) {
    // Covers only entityMapObjectDic; objects in noSaveEntityMapObjectDic are left out of each
    // search built on this function.
    Objects found;
    for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) {
        std::ranges::copy_if(objects, std::back_inserter(found), [&](MapObject* object) { return test(*object); });
    }
    return found;
}

/// Returns a copy, because callers may add or remove objects in their loops.
Objects AllRegistered() {
    Objects all = SavedWhere([](MapObject&) { return true; });
    for (const auto& [id, objects] : MapMgr::noSaveEntityMapObjectDic()) {
        all.insert(all.end(), objects.begin(), objects.end());
    }
    return all;
}
}  // namespace

// clang-format off
OrderedMap<int, Objects>& BoardRegistry::entityMapObjectDic() { return Lasting<entityMapObjectDic>(); }
OrderedMap<int, Objects>& BoardRegistry::noSaveEntityMapObjectDic() { return Lasting<noSaveEntityMapObjectDic>(); }
Objects& BoardRegistry::monsterHaverstList() { return Lasting<monsterHaverstList>(); }
Objects& BoardRegistry::foundationList() { return Lasting<foundationList>(); }
Objects& BoardRegistry::sleepBuildingList() { return Lasting<sleepBuildingList>(); }
Objects& BoardRegistry::monsterAttackList() { return Lasting<monsterAttackList>(); }
Objects& BoardRegistry::enemyAttackList() { return Lasting<enemyAttackList>(); }
Objects& BoardRegistry::exchangeActivityItemList() { return Lasting<exchangeActivityItemList>(); }
Objects& BoardRegistry::zombieList() { return Lasting<zombieList>(); }
Objects& BoardRegistry::floatingAnimationList() { return Lasting<floatingAnimationList>(); }
Objects& BoardRegistry::activeMonsterList() { return Lasting<activeMonsterList>(); }
Objects& BoardRegistry::sleepMonsterList() { return Lasting<sleepMonsterList>(); }
// clang-format on

// --- categories

void BoardRegistry::RecordMapObjectWhenLoadMap(MapObject& item) {
    // Unlike RecordMapObjectWhenGameProcess, this raises no Event_MapObjectPlaced and takes
    // nothing out of the lists.
    if (item.IsPurified()) JoinCategories(item);
}

void BoardRegistry::RecordMapObjectWhenGameProcess(MapObject& item) {
    if (!item.BasicData()) return;
    // Raised before the lists change, so its handlers still see them as they were before this
    // placement.
    Event_MapObjectPlaced(item);
    // An object that now stands on land that is not purified must drop out of lists it joined
    // earlier.
    if (!item.IsPurified()) return LeaveCategories(item);
    JoinCategories(item);
}

void BoardRegistry::LeaveCategories(MapObject& item) {
    for (Objects* list : CategoriesOf(item)) {
        if (list) std::erase(*list, &item);
    }
}

// --- searches

Objects* BoardRegistry::GetMapObjectEntityListByID(int id) {
    return ListOf(entityMapObjectDic(), id);
}

Objects* BoardRegistry::GetNoSaveMapObjectEntityListByID(int id) {
    return ListOf(noSaveEntityMapObjectDic(), id);
}

MapObject* BoardRegistry::GetMapObjectEntityByID(int id) {
    const Objects* list = GetMapObjectEntityListByID(id);
    return list && !list->empty() ? list->front() : nullptr;
}

MapObject* BoardRegistry::GetMapObjectEntityByIDForUnlock(int id) {
    const Objects* list = GetMapObjectEntityListByID(id);
    if (!list) return nullptr;
    const auto found = std::ranges::find_if(*list, [](const MapObject* object) { return object->IsUnLocked(); });
    return found == list->end() ? nullptr : *found;
}

MapObject* BoardRegistry::GetMapObjectEntityByType(int typeId) {
    // Walks the cells instead of the dictionaries, so the order of MapGrids decides which of
    // several matches is returned. Objects on cells that are not cured are passed over.
    for (const auto& cell : MapMgr::MapGrids()) {
        if (cell->IsCured() && cell->entity && cell->entity->ObjectType() == typeId) return cell->entity;
    }
    return nullptr;
}

int BoardRegistry::GetMapObjectEntityCountByID(int id) {
    const Objects* list = GetMapObjectEntityListByID(id);
    // Counts only objects that pass IsTrophyBallPurified, so the result can be lower than the size
    // of the list. An id without a list counts as 0.
    return list ? static_cast<int>(std::ranges::count_if(*list, &MapItem::IsTrophyBallPurified)) : 0;
}

int BoardRegistry::GetMapObjectEntityCountByObjectType(int typeId) {
    return static_cast<int>(std::ranges::count_if(GetMapObjectEntityListType(typeId), &MapItem::IsTrophyBallPurified));
}

int BoardRegistry::GetSaveEntityMapObjectCount(int typeId) {
    std::size_t count = 0;
    // Integer division drops the last two digits of the id: 10108 / 100 is 101, so its objects
    // count for type 101. Whole lists are added, with no test of purified or unlocked state.
    for (const auto& [id, objects] : entityMapObjectDic()) count += id / 100 == typeId ? objects.size() : 0;
    return static_cast<int>(count);
}

Objects BoardRegistry::GetMapObjectEntityListType(int type) {
    return SavedWhere([type](const MapObject& object) { return object.ObjectType() == type; });
}

Objects BoardRegistry::GetBothMapObjectEntityByObjectType() {
    return GetMapObjectEntityListType(MapObject::OBJECT_TYPE_TROPHY_BALL);
}

Objects BoardRegistry::GetMsMapObjectEntityListType(int type) {
    // Relies on each object in entityMapObjectDic having a table row, as BasicData is read
    // directly.
    return SavedWhere(
        [type](const MapObject& object) { return object.BasicData()->greenHillType == type && object.IsUnLocked(); });
}

Objects BoardRegistry::GetRuinMapObjectEntityList() {
    // Unlike GetMsMapObjectEntityListType, this includes objects that are still locked.
    return SavedWhere(
        [](const MapObject& object) { return object.BasicData()->greenHillType == MapObjectData::kRuin; });
}

// --- functions for many objects at once

void BoardRegistry::RemoveALLMapObjectByID(std::span<const int> removeList) {
    // The lists of DataConvert are shared, so entries from earlier work would otherwise end up in
    // this message.
    DataConvert::ClearAllList();
    // Objects are gathered first and removed at the very end, because removal may change the lists
    // that the loop is reading.
    Objects doomed;
    for (auto id = removeList.begin(); id != removeList.end(); ++id) {
        // Skips an id that occurred earlier in the list. For {5, 7, 5} the third step searches the
        // first two entries, finds the 5 at index 0 and moves on; without this, its objects would
        // be removed twice. For a first occurrence the search ends at `id` itself.
        if (std::find(removeList.begin(), id, *id) != id) continue;
        if (const Objects* unsaved = GetNoSaveMapObjectEntityListByID(*id)) {
            // Objects of the unsaved dictionary are removed from the board but not entered in the
            // list for the server.
            doomed.insert(doomed.end(), unsaved->begin(), unsaved->end());
        }
        const Objects* saved = GetMapObjectEntityListByID(*id);
        for (MapObject* object : saved ? *saved : Objects()) {
            doomed.push_back(object);
            // A floating object is already in `doomed` here, so it is still removed; only its
            // entry for the server is left out.
            if (object->IsFloatingObject()) continue;
            DataConvert::removeList().push_back(DataConvert::GetCoordData(*id, object->StaticPos()));
        }
    }
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_DELETE);
    for (MapObject* object : doomed) MapMgr::RemoveMapObjectEntity(*object);
}

void BoardRegistry::RemoveMapObjectEntityByID(int id) {
    // Removes at most one object, the first in the saved list; others with the same id stay.
    if (MapObject* object = GetMapObjectEntityByID(id)) MapMgr::RemoveMapObjectEntity(*object);
}

void BoardRegistry::AllEntityTimerPause() {
    Debug::Log("暂停所有物体的计时器");
    // Takes in saved and unsaved objects alike. AllEntityTimerRecovery looks the objects up
    // afresh, so it also reaches those registered during the pause.
    for (MapObject* object : AllRegistered()) object->MapObejctTimeout(true);
    LeafMgr::Pause();
}

void BoardRegistry::AllEntityTimerRecovery() {
    Debug::Log("开始进行所有物体的计时器");
    // Loops over a copy, so the registry may change while timers resume.
    for (MapObject* object : AllRegistered()) object->MapObejctTimeRecovery(true);
    LeafMgr::Resume();
}
