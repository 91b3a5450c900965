#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "features/battle/battle_enums.h"
#include "map/battle/camp_colors.h"

class MapObject;
struct PlunderLineUpData;

/// Runs the fight of a raid: gives each creature its nearest enemy as a target, and ends the fight when all creatures
/// of one side are dead. The creatures walk and shoot by themselves.
class PlunderFightingMgr : public CampColors {
public:
    using Squad = std::vector<MapObject*>;

    static constinit Event<void(FightingCamp)> Event_OnEndOfFighting;  ///< raised with the winner when the fight ends

    static bool IsFighting() { return isFighting; }
    static const Squad& PlayerSquad() { return playerSquad; }
    static const Squad& EnemySquad() { return enemySquad; }

    static void StartFighting(const Squad& own, const Squad& enemies);
    /// Call this when the player has put down a creature. The creature joins the fight if one is running.
    static void SummonMonsterToAttack(Vec2 place, const PlunderLineUpData& slot);
    /// Lets each creature evade those that stand too close, for one frame. Its distance to its target stays the same,
    /// because that decides when it attacks.
    static void MakeRoom(float seconds);
    /// Ends the fight without raising `Event_OnEndOfFighting`.
    static void ClearCombatUnit();
    /// Returns the nearest candidate, or null if there is none.
    static MapObject* MatchingAttackTargetForOne(const MapObject& creature, const Squad& candidates);

private:
    static void StepAside(MapObject& creature, float seconds);
    static void IncreaseCombatUnit(MapObject& creature);
    static void Enlist(MapObject& creature, Color color, const Squad& opponents);
    static void BindEvent(MapObject& creature);
    static void UnbindEvent(MapObject& creature);
    static void Response_AttackTagetDead(MapObject& creature);
    static void Response_SelfDead(MapObject& creature);
    static void Response_JudgeFightingOver(MapObject& creature);
    static void RemoveCombatUnitFromSystem(MapObject& creature);
    static FightingCamp CalculateFightingResult();

    static constinit bool isFighting;
    static constinit Squad playerSquad, enemySquad;  ///< the living creatures
    static constinit Squad fallen;
};
