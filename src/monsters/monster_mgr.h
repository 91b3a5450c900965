#pragma once

#include <vector>

#include "engine/base/event.h"

class MapObject;
enum class MonsterType : int;
struct PlunderLineUpData;

/// The player's creatures by their unique ids: those of the board that is shown, those of the anniversary map, and one
/// line-up record for each creature of the home map, which stays while other maps are played. Lists are in the order of
/// arrival; look-ups give null for what is not there.
class MonsterMgr {
public:
    static constinit Event<void(MapObject&)> Event_RemoveMonster;  ///< it has lost its line-up record

    /// Once, when the application starts.
    static void Init();
    /// True when the board is to count it as active.
    static bool AddMonster(MapObject& creature);
    static void RemoveMonster(int onlyId);
    static void ClearMonster();  ///< line-up records stay
    /// Saved data name this creature, which may be gone: a new one with its id would take its place there.
    static void ReserveOnlyId(int onlyId);

    static bool HasMonster(int onlyId);        ///< on the board that is shown
    static MapObject* GetMonster(int onlyId);  ///< there, or on the anniversary map
    static int AllMonsterCount();
    static const std::vector<MapObject*>& AllMapMonsterList();
    static const std::vector<MapObject*>& AllAnniversaryMonsterList();
    static void RefreshMonsterSkin(int objectType, int skinId);

    static PlunderLineUpData* GetMonsterLineUp(int onlyId);
    static const std::vector<PlunderLineUpData*>& AllMonsterLineUpList();
    static const std::vector<PlunderLineUpData*>* GetMonsterLineUpTypeList(MonsterType type);
    static void RemoveMonsterLineUpdateData(MapObject& creature);
    static void ClearMonsterLineUpData();
};
