#pragma once

#include <span>

#include "engine/base/math.h"

class MapObject;
enum class BehaviourOfObjects : int;
enum class StatusName : int;

/// Decides what an idle creature or enemy does next: it gets a target, wanders about or stays idle. `ObjectStates`
/// controls how long it idles before each decision.
class CreatureDecisions {
public:
    static constexpr int Haverst_Limit = 2;  ///< how many creatures may harvest at the same time in a chapter

    static void MonsterAIForBasecamp(MapObject& item);
    static void MonsterAIForChapter(MapObject& item);
    static void MonsterAIForAnniversary(MapObject& monster);
    static void MonsterAIForPlunder(MapObject& monster);
    static void ZombieAIForLevel(MapObject& item);
    static BehaviourOfObjects CalculateBehaviour(const MapObject& item, const MapObject& targetObject);

    // --- random targets; null if no pick was suitable after as many picks as there are candidates
    static MapObject* GetOneMapObject_SomeTarget(std::span<MapObject* const> targetList);
    static MapObject* GetOneMapObjectToAttackForMonster();
    static MapObject* GetOneMapObjectToAttackForZombies();
    static MapObject* GetOneMapObjectToBuild();
    static MapObject* GetOneMapObjectToPollute();
    static MapObject* GetOneMapObjectToCollect();

    /// the nearest object that no other creature is going to harvest
    static MapObject* GetOneMapObjectToCollect(Vec3 worldPos);
    static MapObject* GetOneMapObjectToSleep();  ///< the emptiest house
    static bool GetOneMapObjectCanCollect();
    static int GetHaverstAndTransporstMonsterCount();
    /// True if there is a free cell for one more harvest.
    static bool CanAudoCollect();
    /// Chooses the creature whose work is least important, and sends it to idle; null if there is none.
    static MapObject* GetOneMonsterForDoubleClick(const MapObject& targetObject);
    /// Returns the candidate that is already on its way to `target`, or else the one whose current state comes first in
    /// `order`; null if no candidate can be interrupted.
    static MapObject* EasiestToSpare(std::span<MapObject* const> candidates, std::span<const StatusName> order,
                                     const MapObject& target);
    static Vec3 GetWanderPosition(Vec3 currentPos);
};
