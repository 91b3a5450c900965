#pragma once

#include "features/battle/battle_enums.h"

struct AttackIncrease;

/// The bonuses for the shots of a creature, from the alliance's technology, the handbook and the creature's bonds.
struct BattleBonuses {
    /// `EnemyCamp` is the side of the other player.
    static AttackIncrease AgainstPlayer(FightingCamp camp, int monsterId);
    /// Like `AgainstPlayer`, but a boss gets none.
    static AttackIncrease InLeagueWar(FightingCamp camp, int monsterId);
};
