#include "map/battle/damage_rule.h"

#include "core/basics/saturated.h"

static int RoundUp(float value) {
    return Saturated(std::ceil(value));
}

ShotDamage DamageRule::DamageOf(int basePower, int shotsInVolley, AttackIncrease increase,
                                RestraintRelationship relationship) {
    const float bonded = (1 + increase.yoke) * static_cast<float>(basePower);
    const float share = static_cast<float>(increase.technology) / static_cast<float>(std::max(shotsInVolley, 1));
    const float power = share + (1 + increase.handbook) * bonded;
    switch (relationship) {
        case RestraintRelationship::Restraint:
            return {RoundUp(power), RoundUp(power * Restraint_Coefficient)};
        case RestraintRelationship::Berestraint:
            return {RoundUp(power * (1 - Restraint_Coefficient)), 0};
        default:
            return {RoundUp(power), 0};
    }
}

float StarRule::ScoreOfSurvivors(int count) {
    return count < 1 ? 0 : std::pow(static_cast<float>(count), 0.45f) * 1000;
}

int StarRule::GetStar(float score) {
    if (score < STAR_MOUNT_ONE) return 0;
    if (score < STAR_MOUNT_TWO) return 1;
    return score < STAR_MOUNT_THREE ? 2 : 3;
}
