#pragma once

#include "features/plunder/battle/battle_enums.h"

/// What strengthens the shots of one creature in a fight.
struct AttackIncrease {
    int technology = 0;  ///< of its league; shared by the shots of a volley
    float handbook = 0;  ///< a fraction
    float yoke = 0;      ///< a fraction, from its bonds
};

struct ShotDamage {
    int main = 0;
    int extra = 0;  ///< for restraining the victim
    friend constexpr bool operator==(ShotDamage, ShotDamage) = default;
};

/// The one rule for the hit points that a shot takes and for the numbers that show it. The server recomputes it, so
/// order and single precision of the arithmetic are part of the rule.
class DamageRule {
public:
    static constexpr float Restraint_Coefficient = 0.25f;

    static ShotDamage DamageOf(int basePower, int shotsInVolley, AttackIncrease increase,
                               RestraintRelationship relationship);

    /// The enemy's camp is that of the raided player.
    static AttackIncrease IncreaseInRaid(FightingCamp camp, int monsterId);
    /// In a war of alliances the boss gets nothing; all others get what they would in a raid.
    static AttackIncrease IncreaseInLeagueWar(FightingCamp camp, int monsterId);
};

/// How many stars a fight earns.
struct StarRule {
    static constexpr int STAR_MOUNT_ONE = 1000, STAR_MOUNT_TWO = 1400, STAR_MOUNT_THREE = 2000;

    static float ScoreOfSurvivors(int count);
    static int GetStar(float score);
};
