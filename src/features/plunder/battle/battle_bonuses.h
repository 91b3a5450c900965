#pragma once

#include "features/plunder/battle/battle_enums.h"

struct AttackIncrease;

/// The bonuses for the shots of a creature, from the alliance's technology, the handbook and the creature's bonds.
struct BattleBonuses {
    /// `EnemyCamp` is the side of the raided player.
    static AttackIncrease InRaid(FightingCamp camp, int monsterId);
    /// Returns the bonuses in a boss fight or an arena challenge. Like `InRaid`, but the boss gets none.
    static AttackIncrease InLeagueWar(FightingCamp camp, int monsterId);
};
