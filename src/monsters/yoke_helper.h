#pragma once

#include "engine/scene/component.h"

/// Shows on a creature that one of its bonds is in force.
class YokeEffect : public Component {
public:
    int yokeId = 0;
};

/// Fractions by which bonds raise a creature's values.
struct YokeBonus {
    float attack = 0, health = 0;
};

/// The bonds of the two sides of a battle.
class YokeHelper {
public:
    static YokeBonus GetYokeBonus_Attacker(int /*monsterId*/) { return {}; }
    static YokeBonus GetYokeBonus_Defender(int /*monsterId*/) { return {}; }
    static void RecycleYokeEffect(YokeEffect& /*effect*/) {}
};
