#pragma once

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "monsters/creature_decisions.h"
#include "monsters/resting_creature.h"

/// The creatures that live on the board: who is awake and who sleeps, and how many may walk about.
class BoardCreatures : public CreatureDecisions {
public:
    static constinit Event<void()> Event_AllMonsterSleep;  ///< on the home map

    /// Calls sleepers out or sends walkers home until as many walk as the player may have.
    static void ControlMonsterLimit();
    /// Each frame: scatters those who came in the same frame.
    static void MonsterRelatedUpdate();
    static MapObject* GetEnemyInstance();  ///< any, or null
    static bool CheckMapHasEnemyProducer();

    // --- houses
    /// After a load: sleepers go back inside, and the rests that ended meanwhile are settled.
    static void InitializeAllSleepBuilding();
    static void MonsterEnterSleepBuilding(MapObject& creature);
    static void MonsterQuitSleepBuilding(MapObject& creature);
    static void Response_EnterSleepBuilding(MapObject& creature);
    static void Response_QuitSleepBuilding(MapObject& creature, RestingCreature::QuitBuildingReason reason);

    // --- events of objects that count for tasks
    static void Reposne_ItemDead(MapObject& item);
    static void Response_Click(MapObject& item);
    static void Resposne_PlaceMonsterOnCollectableMapObject(MapObject& creature, MapObject& target);
    static void Response_CollectSuccess(int targetId, int outputId, int outputCount, Point outputCell);
    static void Response_NaturalDeath(int id);
};
