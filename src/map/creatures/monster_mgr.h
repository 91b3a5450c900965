#pragma once

#include <vector>

#include "engine/base/event.h"

class MapObject;
enum class MonsterType : int;
struct PlunderLineUpData;

/// Finds the player's creatures by their unique ids. Also keeps a line-up record for each creature of the home map,
/// even while other maps are played.
class MonsterMgr {
public:
    /// Raised when the creature's line-up record was removed, one after the other.
    static constinit Event<void(const PlunderLineUpData&)> Event_RemoveLineUp;
    static constinit Event<void(MapObject&)> Event_RemoveMonster;

    /// Call this once, when the application starts.
    static void Init();
    /// Registers a new creature. Returns true if it belongs to the board's list of active creatures.
    static bool AddMonster(MapObject& creature);
    static void RemoveMonster(int onlyId);
    static void ClearMonster();  ///< forgets all creatures, but keeps their line-up records
    /// Makes sure that no new creature gets this id. Call this for the creature ids in saved data, even if the creature
    /// is gone.
    static void ReserveOnlyId(int onlyId);

    /// true if the creature is on the current board; always false in chapters and raids
    static bool HasMonster(int onlyId);
    /// Looks for the creature on the current board and on the anniversary map. Returns null and logs an error if it is
    /// not there.
    static MapObject* GetMonster(int onlyId);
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
