/*
 * Computes the combat power of a line-up: the sum of its creatures' fighting values from the
 * config table, plus a bonus for the attack and hit point technologies. For the player's own
 * line-up the levels come from `TechnologyLevels`, for another player's from the message passed
 * in. Both then use the same formula.
 */
#include "core/player/line_up_power.h"

#include <cmath>

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/basics/saturated.h"
#include "features/creatures/line_up/technology_levels.h"
#include "map/creatures/plunder_line_up_data.h"
#include "protocol/messages.h"

namespace {
constexpr int kAttack = GameProto::BLACK_TECH_TYPE_ATTACK, kHp = GameProto::BLACK_TECH_TYPE_HP;

// A creature whose id has no row in the table counts as 0.
int FightingValue(int monsterId) {
    const auto row = TableDataMgr::GetSingleMonsterAttributesData(monsterId);
    return row ? row->fightingValue : 0;
}

/// Adds the technology's bonus to the power. A line-up whose power is 0 gets no bonus.
int WithTechnology(int power, TechnologyAddon addon) {
    if (power < 1) return power;
    // One point of attack weighs as much as six hit points, and a quarter of the sum is added,
    // rounded up. With hp 10 and attack 3 that is (10 + 18) * 0.25 = 7; with hp 11 it is 7.25, so
    // 8.
    return power + Saturated(std::ceil(static_cast<float>(addon.hp + addon.attack * 6) * 0.25f));
}
}  // namespace

int LineUpPower::GetOwnerLineupCombat(std::span<const PlunderLineUpData* const> lineUp) {
    int power = 0;
    for (const auto* slot : lineUp) {
        if (slot && slot->objectData) power += FightingValue(slot->objectData->id);
    }
    // The two values are passed by position, so their order must match the members of
    // `TechnologyAddon`.
    return WithTechnology(power, {TechnologyLevels::GetTechnologyAddOn(kAttack, TechnologyLevels::AttackLevel()),
                                  TechnologyLevels::GetTechnologyAddOn(kHp, TechnologyLevels::HPLevel())});
}

int LineUpPower::GetOtherLineupCombat(const google::protobuf::RepeatedPtrField<GameProto::Monster_data>& monsters,
                                      const GameProto::Alliance_black_tech* technology) {
    int power = 0;
    for (const auto& monster : monsters) power += FightingValue(static_cast<int>(monster.identity().monster_id()));
    return WithTechnology(power, GetTechnologyAddon(technology));
}

TechnologyAddon LineUpPower::GetTechnologyAddon(const GameProto::Alliance_black_tech* technology) {
    TechnologyAddon addon;
    if (!technology) return addon;
    // Entries of other types change nothing. If a type occurs twice, the last entry wins.
    for (const auto& entry : technology->list()) {
        const int value = TechnologyLevels::GetTechnologyAddOn(entry.type(), static_cast<int>(entry.level()));
        if (entry.type() == kAttack) addon.attack = value;
        if (entry.type() == kHp) addon.hp = value;
    }
    return addon;
}
