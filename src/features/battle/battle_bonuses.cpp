// The bonuses of fighters, from the alliance's technology, the handbook and their bonds.

#include "features/battle/battle_bonuses.h"

#include <cmath>

#include "core/basics/saturated.h"
#include "features/battle/league_war_model.h"
#include "features/battle/opponent.h"
#include "features/creatures/line_up/technology_levels.h"
#include "features/handbook/handbook_model.h"
#include "map/battle/damage_rule.h"
#include "map/creatures/yoke_helper.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"

// The player's side uses attacker bonds and the other side defender bonds, each with its own
// technology and handbook. Any other camp gets empty bonuses.
AttackIncrease BattleBonuses::AgainstPlayer(FightingCamp camp, int monsterId) {
    if (camp == FightingCamp::PlayerCamp) {
        return {TechnologyLevels::GetOwnerTechnologyAddon(GameProto::BLACK_TECH_TYPE_ATTACK),
                HandbookModel::HandbookBonus(), YokeHelper::GetYokeBonus_Attacker(monsterId).attack};
    }
    if (camp == FightingCamp::EnemyCamp) {
        // The first value of the pair raises attacks; SetEnemyHpAddon uses the second for hit
        // points.
        return {Opponent::GetTheTechnologyAddonOfLooted().first, Opponent::handbookBonus,
                YokeHelper::GetYokeBonus_Defender(monsterId).attack};
    }
    return {};
}

AttackIncrease BattleBonuses::InLeagueWar(FightingCamp camp, int monsterId) {
    if (camp == FightingCamp::EnemyCamp && LeagueWarModel::type != BattleType::PlunderBattle) return {};
    return AgainstPlayer(camp, monsterId);
}

// Bond and handbook multiply the base, and technology is added afterwards, so it is not
// multiplied. With a base of 1000, bond 0.25, handbook 0.5 and technology 50, the result is 1000 *
// 1.25 * 1.5 + 50 = 1925. Fractions are rounded up.
void CombatValues::SetOwnerHpAddon() {
    const float bond = YokeHelper::GetYokeBonus_Attacker(Self(this).Id()).health;
    const auto technology =
        static_cast<float>(TechnologyLevels::GetOwnerTechnologyAddon(GameProto::BLACK_TECH_TYPE_HP));
    const float raised = (bond + 1) * static_cast<float>(baseHP) * (HandbookModel::HandbookBonus() + 1);
    SetFullHP(Saturated<std::int64_t>(std::ceil(raised + technology)));
}

// Works like SetOwnerHpAddon, but with the opponent's technology, defender bonds and a handbook
// bonus from the caller.
void CombatValues::SetEnemyHpAddon(const MonsterAttributesData*, float handbook) {
    const float bond = YokeHelper::GetYokeBonus_Defender(Self(this).Id()).health;
    const auto technology = static_cast<float>(Opponent::GetTheTechnologyAddonOfLooted().second);
    const float raised = (handbook + 1) * ((bond + 1) * static_cast<float>(baseHP));
    SetFullHP(Saturated<std::int64_t>(std::ceil(raised + technology)));
}
