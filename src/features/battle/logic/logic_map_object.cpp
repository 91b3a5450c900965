/*
 * Works out what a fighter's shot does and resets fighters for reuse. `GetAttackPower` feeds the
 * league war bonus and the type relationship into `DamageRule`, and leaves the factors in the
 * fighter.
 */
#include "features/battle/logic/logic_map_object.h"

#include "config/rows/map_rows.h"
#include "features/battle/battle_bonuses.h"
#include "features/battle/league_boss_war_mgr.h"
#include "features/handbook/handbook_model.h"
#include "map/creatures/looks/monster_skin_model.h"

constinit int LogicMapObject::DefenderIndex = Defender_Index_Offset;
constinit int LogicMapObject::AttackerIndex = Attacker_Index_Offset;

// Defenders count from 1 and attackers from 1,000,000, because `IsAttacker` tells the sides apart
// by the index alone.
void LogicMapObject::ResetIndexes() {
    DefenderIndex = Defender_Index_Offset;
    AttackerIndex = Attacker_Index_Offset;
}

ShotDamage LogicMapObject::GetAttackPower(int attackerId, int targetId) {
    const AttackIncrease increase = BattleBonuses::InLeagueWar(LeagueBossWarMgr::GetMonsterFightingCamp(*this), id);
    const RestraintRelationship relationship = HandbookModel::GetRestraintRelationship(attackerId, targetId);
    const ShotDamage damage =
        DamageRule::DamageOf(staticData.generalPower, staticData.attackNumber, increase, relationship);

    // Each call overwrites these values, so they describe the latest shot only.
    bulletDamage = damage.main + damage.extra;
    yoke = increase.yoke;
    // Start from 0, so that a neutral pairing doesn't keep the factor of an earlier target. An
    // advantage is stored as positive, a disadvantage as negative.
    restraint = 0;
    if (relationship == RestraintRelationship::Restraint) restraint = Restraint_Coefficient;
    if (relationship == RestraintRelationship::Berestraint) restraint = -Restraint_Coefficient;
    const bool wearsSkin = mapObjectTableData && !MonsterSkinModel::IsUseDefaultSkin(mapObjectTableData->objectType);
    skin = wearsSkin ? MonsterSkinModel::GetUseSkin(mapObjectTableData->id).factor : 0;
    return damage;
}

void LogicMapObject::Clear() {
    index = id = onlyId = groupId = leaderIndex = 0;
    harmValue = 0;
    shootTrigerCount = shootHitCount = bulletDamage = 0;
    yoke = restraint = skin = 0;
    fastIdleToAttack = false;
    // The target belongs to the finished battle, so a reused fighter must not keep pointing at it.
    choiceAttackTagert = nullptr;
    name.clear();
    staticData.Clear();
    runtimeData.Clear();
}
