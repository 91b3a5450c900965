#pragma once

#include "map/creatures/attack_target.h"
#include "map/creatures/attacker.h"
#include "map/creatures/combat_values.h"
#include "map/creatures/looks/skin_wearer.h"
#include "map/creatures/perishable.h"
#include "map/creatures/polluter.h"

/// The parts of an object that let it attack, take damage and die.
class Fighter : public CombatValues,
                public SkinWearer,
                public Attacker,
                public AttackTarget,
                public Perishable,
                public Polluter {
    BOOST_DESCRIBE_CLASS(Fighter, (AttackTarget), (), (), ())
};
