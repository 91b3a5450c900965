/*
 * Answers which creature role beats which from one table of pairs. The pairs form a ring, so each
 * of the five roles beats exactly one other and loses to exactly one. Ids are first turned into
 * roles by `RoleOf`.
 */
#include "map/battle/restraint.h"

#include "config/rows/monster_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"

namespace {
using enum MonsterType;

constexpr struct {
    MonsterType winner, loser;
} kCounters[] = {
    {Normal, Defender}, {Defender, Attacker}, {Attacker, Harvester}, {Harvester, Builder}, {Builder, Normal}};

// The monster table goes before the boss table. An id in neither gives `None`, which is in no pair
// and therefore never has a relationship.
MonsterType RoleOf(int id) {
    if (const auto creature = TableDataMgr::GetSingleMonsterAttributesData(id)) {
        return static_cast<MonsterType>(creature->type);
    }
    const auto boss = TableDataMgr::GetSingleBossAttributesData(id);
    return boss ? static_cast<MonsterType>(boss->type) : None;
}
}  // namespace

RestraintRelationship Restraint::GetRestraintRelationship(int attackerId, int targetId) {
    const MonsterType attacker = RoleOf(attackerId), target = RoleOf(targetId);
    for (const auto& [winner, loser] : kCounters) {
        if (attacker == winner && target == loser) return RestraintRelationship::Restraint;
        if (attacker == loser && target == winner) return RestraintRelationship::Berestraint;
    }
    return RestraintRelationship::None;
}

int Restraint::GetRestraintType(MonsterType type) {
    for (const auto& [winner, loser] : kCounters) {
        if (type == loser) return static_cast<int>(winner);
    }
    // Reached only by types outside the ring, such as `None`.
    return static_cast<int>(MonsterType::Builder);
}
