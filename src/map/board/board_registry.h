#pragma once

#include <span>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

class MapObject;
class NetErrorUICtrl;

/// Makes board objects from their pools, lists them by id while they live, and takes them back.
class BoardRegistry {
public:
    using Objects = std::vector<MapObject*>;

    static bool IsInPlay();      ///< the board is neither loading nor clearing
    static bool IsHomeInPlay();  ///< and it is the garden

    /// Registered, on no cell. An `onlyID` of -1 asks for a new one. Throws for an id without a row.
    static MapObject& CreateMapObject(int id, int onlyID = -1);
    /// Straight from its pool and not registered, as windows show it.
    static MapObject& GetInstanceById(int id);
    static bool HasPool(int id);
    /// For an object that stands on no cell any more; see `RemoveMapObjectEntity`.
    static void RecycleEntityMapObject(MapObject& item);
    static void RecycleNoSaveEntityMapObject(MapObject& item);
    /// For what came from `GetInstanceById`.
    static void RecycleEntityForUIMapObject(MapObject& item);
    static void RecyleEntityMapObjectToPool(MapObject& item);

    static constinit Event<void(MapObject&)> Event_MapObjectOutPool;     ///< created and registered
    static constinit Event<void(MapObject&)> Event_MapObjectReturnPool;  ///< no longer registered
    static constinit Event<void(MapObject&)> Event_MapObjectRemove;      ///< about to be cleared and pooled
    /// The object was placed during play, or its cells became all cured or stopped being so.
    static constinit Event<void(MapObject&)> Event_MapObjectPlaced;
    static constinit Event<void()> Event_OneMonsterOutPoolFromMain;
    static constinit Event<void(int power)> Event_BiologicalPowerChange;

    static constinit int monsterOnlyStartId, skyObjOnlyStartId;  ///< the next to be given out
    static void Reserve(int& nextId, int usedId);                ///< an id that is in use is never given out again
    static constinit int biologicalPower;                        ///< of all creatures at home
    static constinit bool isMergeDrage;
    static constinit bool delayTriggerControlMonsterLimit;  ///< the creatures are counted in the next frame
    static constinit Ref<NetErrorUICtrl> ctrl;              ///< the notice of too many creatures, while it is open

    // --- by id, in the order of creation
    static OrderedMap<int, Objects>& entityMapObjectDic();
    static OrderedMap<int, Objects>& noSaveEntityMapObjectDic();  ///< without purification powers

    // --- by what creatures do with them; what stands on cells is listed while they are all cured
    static Objects& monsterHaverstList();
    static Objects& foundationList();
    static Objects& sleepBuildingList();
    static Objects& monsterAttackList();
    static Objects& enemyAttackList();
    static Objects& exchangeActivityItemList();
    static Objects& zombieList();
    static Objects& floatingAnimationList();  ///< creatures that came since the last frame
    static Objects& activeMonsterList();
    static Objects& sleepMonsterList();
    static void RecordMapObjectWhenLoadMap(MapObject& item);
    static void RecordMapObjectWhenGameProcess(MapObject& item);  ///< raises `Event_MapObjectPlaced`

    // --- questions about saved objects; pointers are null where there is none
    static MapObject* GetMapObjectEntityByID(int id);
    static MapObject* GetMapObjectEntityByIDForUnlock(int id);
    /// The first on a cured cell.
    static MapObject* GetMapObjectEntityByType(int typeId);
    /// The registry's own lists, which change as objects come and go.
    static Objects* GetMapObjectEntityListByID(int id);
    static Objects* GetNoSaveMapObjectEntityListByID(int id);
    /// Objects on uncured land don't count.
    static int GetMapObjectEntityCountByID(int id);
    static int GetMapObjectEntityCountByObjectType(int typeId);
    static int GetSaveEntityMapObjectCount(int typeId);  ///< of the hundred ids of a family
    static Objects GetMapObjectEntityListType(int type);
    static Objects GetBothMapObjectEntityByObjectType();  ///< trophy balls
    static Objects GetMsMapObjectEntityListType(int type);
    static Objects GetRuinMapObjectEntityList();

    /// Removes the objects and tells the server itself.
    static void RemoveALLMapObjectByID(std::span<const int> removeList);
    static void RemoveMapObjectEntityByID(int id);
    static void RefreshAllActivityItem();
    static void AllEntityTimerPause();
    static void AllEntityTimerRecovery();

    static void Response_PoolCreatPrefab(MapObject& item);
    static void Response_OutPutPrefab(MapObject& item);
    static void Response_MapObjectOutPool(MapObject& item);
    static void Response_MapObjectReturnPool(MapObject& item);

private:
    static void LeaveCategories(MapObject& item);
};
