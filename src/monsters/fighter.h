#pragma once

#include "monsters/attack_target.h"
#include "monsters/attacker.h"
#include "monsters/combat_values.h"
#include "monsters/perishable.h"
#include "monsters/polluter.h"
#include "monsters/skin_wearer.h"

/// The parts of an object that let it attack, take damage and die.
class Fighter : public CombatValues,
                public SkinWearer,
                public Attacker,
                public AttackTarget,
                public Perishable,
                public Polluter {
    BOOST_DESCRIBE_CLASS(Fighter, (AttackTarget), (), (), ())
};
