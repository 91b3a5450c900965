#pragma once

enum class RestraintRelationship : int;

/// The bonuses for the shots of a creature in a fight.
struct AttackIncrease {
    int technology = 0;  ///< from the alliance's technology; divided among the shots of a volley
    float handbook = 0;  ///< from the handbook, as a fraction
    float yoke = 0;      ///< from the creature's bonds, as a fraction
};

struct ShotDamage {
    int main = 0;
    int extra = 0;  ///< added if the attacker's type is strong against the victim's
    friend constexpr bool operator==(ShotDamage, ShotDamage) = default;
};

/// Computes the damage of shots. Don't reorder its calculations or use doubles: the damage is rounded up, so a tiny
/// difference can add a whole point.
class DamageRule {
public:
    static constexpr float Restraint_Coefficient = 0.25f;

    static ShotDamage DamageOf(int basePower, int shotsInVolley, AttackIncrease increase,
                               RestraintRelationship relationship);
};
