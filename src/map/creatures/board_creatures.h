#pragma once

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "map/creatures/creature_decisions.h"
#include "map/creatures/resting_creature.h"

/// The creatures on the board: which ones are awake, which ones sleep in houses, and how many may be awake.
class BoardCreatures : public CreatureDecisions {
public:
    static constinit Event<void()> Event_AllMonsterSleep;  ///< only raised on the home map

    /// Calls rested creatures out of their houses, or sends creatures home, to match the limit of awake creatures.
    static void ControlMonsterLimit();
    /// Spreads out creatures that appeared in the same frame. Call this each frame.
    static void MonsterRelatedUpdate();
    static MapObject* GetEnemyInstance();  ///< a random enemy, or null if there is none
    static bool CheckMapHasEnemyProducer();

    /// Returns how many more creatures may be awake; negative if too many are. Only the home map has a limit.
    static int RoomForWalkers();

    // --- houses
    /// Puts sleepers back into their houses, and ends the rests that are over by now. Call this after loading a map.
    static void InitializeAllSleepBuilding();
    static void MonsterEnterSleepBuilding(MapObject& creature);
    static void MonsterQuitSleepBuilding(MapObject& creature);
    static void Response_EnterSleepBuilding(MapObject& creature);
    static void Response_QuitSleepBuilding(MapObject& creature, RestingCreature::QuitBuildingReason reason);

    // --- handlers that count events for tasks
    static void Reposne_ItemDead(MapObject& item);
    static void Response_Click(MapObject& item);
    static void Resposne_PlaceMonsterOnCollectableMapObject(MapObject& creature, MapObject& target);
    static void Response_CollectSuccess(int targetId, int outputId, int outputCount, Point outputCell);
    static void Response_NaturalDeath(int id);
};
