#pragma once

#include <span>

#include "engine/base/math.h"

class MapObject;
enum class BehaviourOfObjects : int;
enum class StatusName : int;

/// What an idle creature or enemy does next. A decision gives it a target, sends it on a stroll, or leaves it idle. How
/// long it idles before each decision stands in `ObjectStates`.
class CreatureDecisions {
public:
    static constexpr int Haverst_Limit = 2;  ///< creatures that harvest at a time in a chapter

    static void MonsterAIForBasecamp(MapObject& item);
    static void MonsterAIForChapter(MapObject& item);
    static void MonsterAIForAnniversary(MapObject& monster);
    static void MonsterAIForPlunder(MapObject& monster);
    static void ZombieAIForLevel(MapObject& item);
    static BehaviourOfObjects CalculateBehaviour(const MapObject& item, const MapObject& targetObject);

    // --- by chance, with as many tries as there are candidates; null when all fail
    static MapObject* GetOneMapObject_SomeTarget(std::span<MapObject* const> targetList);
    static MapObject* GetOneMapObjectToAttackForMonster();
    static MapObject* GetOneMapObjectToAttackForZombies();
    static MapObject* GetOneMapObjectToBuild();
    static MapObject* GetOneMapObjectToPollute();
    static MapObject* GetOneMapObjectToCollect();

    static MapObject* GetOneMapObjectToCollect(Vec3 worldPos);  ///< the nearest that nobody has chosen
    static MapObject* GetOneMapObjectToSleep();                 ///< the emptiest house
    static bool GetOneMapObjectCanCollect();
    static int GetHaverstAndTransporstMonsterCount();
    /// There is room for one more harvest.
    static bool CanAudoCollect();
    /// The creature that is easiest to spare, which has gone idle for its new work; null when there is none.
    static MapObject* GetOneMonsterForDoubleClick(const MapObject& targetObject);
    /// The one whose state comes first in this order, unless one is on its way to the target already; null when none of
    /// them can be spared.
    static MapObject* EasiestToSpare(std::span<MapObject* const> candidates, std::span<const StatusName> order,
                                     const MapObject& target);
    static Vec3 GetWanderPosition(Vec3 currentPos);
};
