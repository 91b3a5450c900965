#pragma once

#include <span>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

class MapObject;
class NetErrorUICtrl;

/// Takes board objects from their pools, lists them by id while they are in use, and returns them.
class BoardRegistry {
public:
    using Objects = std::vector<MapObject*>;

    static bool IsInPlay();      ///< true if a board exists and is neither loading nor being cleared
    static bool IsHomeInPlay();  ///< true if `IsInPlay()` and the board shows the home map

    /// Creates and registers an object without putting it on a cell. `onlyID` is the saved unique id of a creature or
    /// floating object, or -1 to assign a new one. Throws if `id` is unknown.
    static MapObject& CreateMapObject(int id, int onlyID = -1);
    /// Takes an object from its pool without registering it, for use in windows.
    static MapObject& GetInstanceById(int id);
    static bool HasPool(int id);
    /// Unregisters an object and returns it to its pool. For objects that stand on cells, call `RemoveMapObjectEntity`
    /// instead.
    static void RecycleEntityMapObject(MapObject& item);
    static void RecycleNoSaveEntityMapObject(MapObject& item);
    /// Gives an object from `GetInstanceById` back to its pool.
    static void RecycleEntityForUIMapObject(MapObject& item);
    static void RecyleEntityMapObjectToPool(MapObject& item);

    /// raised after an object is created and registered
    static constinit Event<void(MapObject&)> Event_MapObjectOutPool;
    static constinit Event<void(MapObject&)> Event_MapObjectReturnPool;  ///< raised after an object is unregistered
    /// raised before an object is reset and returned to its pool
    static constinit Event<void(MapObject&)> Event_MapObjectRemove;
    /// Raised when an object is created on a cell during play, and when a cell below an object is cured or dies.
    static constinit Event<void(MapObject&)> Event_MapObjectPlaced;
    static constinit Event<void()> Event_OneMonsterOutPoolFromMain;
    static constinit Event<void(int power)> Event_BiologicalPowerChange;

    static constinit int monsterOnlyStartId, skyObjOnlyStartId;  ///< the next ids for creatures and floating objects
    static void Reserve(int& nextId, int usedId);                ///< makes `nextId` greater than `usedId`
    static constinit int biologicalPower;                        ///< power of the home map's creatures; 0 on other maps
    static constinit bool isMergeDrage;
    static constinit bool delayTriggerControlMonsterLimit;  ///< makes the next frame call `ControlMonsterLimit`
    static constinit Ref<NetErrorUICtrl> ctrl;              ///< the warning about too many creatures, while it is open

    // --- registered objects by id, in the order of creation
    static OrderedMap<int, Objects>& entityMapObjectDic();
    /// Registered objects that are not saved. Purification powers are not registered at all.
    static OrderedMap<int, Objects>& noSaveEntityMapObjectDic();

    // --- objects by their role; objects on uncured land are left out
    static Objects& monsterHaverstList();
    static Objects& foundationList();
    static Objects& sleepBuildingList();
    static Objects& monsterAttackList();
    static Objects& enemyAttackList();
    static Objects& exchangeActivityItemList();
    static Objects& zombieList();
    static Objects& floatingAnimationList();  ///< creatures that were created since the last frame
    static Objects& activeMonsterList();
    static Objects& sleepMonsterList();
    static void RecordMapObjectWhenLoadMap(MapObject& item);
    static void RecordMapObjectWhenGameProcess(MapObject& item);  ///< raises `Event_MapObjectPlaced`

    // --- searches among saved objects; pointers are null if nothing is found
    static MapObject* GetMapObjectEntityByID(int id);
    static MapObject* GetMapObjectEntityByIDForUnlock(int id);
    /// Returns the first object of this type whose cell is cured.
    static MapObject* GetMapObjectEntityByType(int typeId);
    /// The next two functions return the registry's own list, which changes when objects are created or removed.
    static Objects* GetMapObjectEntityListByID(int id);
    static Objects* GetNoSaveMapObjectEntityListByID(int id);
    /// The next two functions do not count objects on uncured land.
    static int GetMapObjectEntityCountByID(int id);
    static int GetMapObjectEntityCountByObjectType(int typeId);
    static int GetSaveEntityMapObjectCount(int typeId);  ///< counts objects whose id divided by 100 is `typeId`
    static Objects GetMapObjectEntityListType(int type);
    static Objects GetBothMapObjectEntityByObjectType();  ///< returns the trophy balls
    static Objects GetMsMapObjectEntityListType(int type);
    static Objects GetRuinMapObjectEntityList();

    /// Removes all objects with these ids. Reports only the saved ones on cells to the server.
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
