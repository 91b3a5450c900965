#pragma once

#include <span>

#include "engine/base/math.h"

class MapObject;
enum class BehaviourOfObjects : int;
enum class StatusName : int;

/// Decides what an idle creature or enemy does next: work on a target, wander about or stay idle.
class CreatureDecisions {
public:
    /// in a chapter, at most this many creatures harvest at the same time without an order from the player
    static constexpr int Haverst_Limit = 2;

    static void MonsterAIForBasecamp(MapObject& item);
    static void MonsterAIForChapter(MapObject& item);
    /// `outpost` is where the creature is stationed; may be null.
    static void MonsterAIForAnniversary(MapObject& monster, MapObject* outpost);
    static void MonsterAIForPlunder(MapObject& monster);
    static void ZombieAIForLevel(MapObject& item);
    static BehaviourOfObjects CalculateBehaviour(const MapObject& item, const MapObject& targetObject);

    // --- random targets; the random search may miss all suitable objects and return null
    static MapObject* GetOneMapObject_SomeTarget(std::span<MapObject* const> targetList);
    static MapObject* GetOneMapObjectToAttackForMonster();
    static MapObject* GetOneMapObjectToAttackForZombies();
    static MapObject* GetOneMapObjectToBuild();
    static MapObject* GetOneMapObjectToPollute();
    static MapObject* GetOneMapObjectToCollect();

    /// the nearest harvestable object that no creature has chosen yet; null if there is none
    static MapObject* GetOneMapObjectToCollect(Vec3 worldPos);
    static MapObject* GetOneMapObjectToSleep();  ///< the emptiest house
    static bool GetOneMapObjectCanCollect();
    static int GetHaverstAndTransporstMonsterCount();
    /// True if there is a free cell for one more harvest.
    static bool CanAudoCollect();
    /// Finds a creature for an object that the player double-tapped, and interrupts the creature's current work.
    /// Returns null if no creature is free.
    static MapObject* GetOneMonsterForDoubleClick(const MapObject& targetObject);
    /// Returns the candidate that is easiest to interrupt, or null. `order` lists the states that may be interrupted,
    /// the easiest first. A candidate on its way to `target` is preferred.
    static MapObject* EasiestToSpare(std::span<MapObject* const> candidates, std::span<const StatusName> order,
                                     const MapObject& target);
    static Vec3 GetWanderPosition(Vec3 currentPos);
};
