#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "features/plunder/battle/battle_enums.h"

class MapObject;
struct PlunderLineUpData;

/// The fight of a raid. Its creatures walk and shoot by themselves; this gives each the nearest of the other side as
/// its target, and judges the fight whenever a fallen one has faded.
class PlunderFightingMgr {
public:
    using Squad = std::vector<MapObject*>;
    static constexpr Color Player_Color{0.34509805f, 0.44705883f, 0.9137255f, 1};  ///< of the hit-point bars
    static constexpr Color Enemy_Color{0.6862745f, 0.14117648f, 0.18039216f, 1};

    static constinit Event<void(FightingCamp)> Event_OnEndOfFighting;  ///< once, with the winner

    static bool IsFighting() { return isFighting; }
    static const Squad& PlayerSquad() { return playerSquad; }
    static const Squad& EnemySquad() { return enemySquad; }

    static void StartFighting(const Squad& own, const Squad& enemies);
    /// A creature that is put down during the fight joins it.
    static void SummonMonsterToAttack(Vec2 place, const PlunderLineUpData& slot);
    /// Ends it without a result.
    static void ClearCombatUnit();
    /// The nearest, and the last of equally near ones; null without candidates.
    static MapObject* MatchingAttackTargetForOne(const MapObject& creature, const Squad& candidates);

private:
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
    static constinit Squad playerSquad, enemySquad;  ///< those that live
    static constinit Squad fallen;
};
