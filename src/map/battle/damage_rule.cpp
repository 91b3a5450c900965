/*
 * Combines base power and bonuses into one power value, then splits or reduces it by the
 * relationship of the types.
 */
#include "map/battle/damage_rule.h"

#include "core/basics/saturated.h"
#include "map/battle/restraint.h"

static int RoundUp(float value) {
    return Saturated(std::ceil(value));
}

ShotDamage DamageRule::DamageOf(int basePower, int shotsInVolley, AttackIncrease increase,
                                RestraintRelationship relationship) {
    const float bonded = (1 + increase.yoke) * static_cast<float>(basePower);
    // The technology bonus is shared by the volley and isn't multiplied by the other bonuses. With
    // base power 100, `yoke` 0.5, `handbook` 0.25, technology 30 and 3 shots, power is 10 + 1.25 *
    // 150 = 197.5.
    const float share = static_cast<float>(increase.technology) / static_cast<float>(std::max(shotsInVolley, 1));
    const float power = share + (1 + increase.handbook) * bonded;
    switch (relationship) {
        case RestraintRelationship::Restraint:
            // Both parts are rounded up separately: 197.5 gives 198 and 50.
            return {RoundUp(power), RoundUp(power * Restraint_Coefficient)};
        case RestraintRelationship::Berestraint:
            // Here 197.5 becomes 148.125, so 149.
            return {RoundUp(power * (1 - Restraint_Coefficient)), 0};
        default:
            return {RoundUp(power), 0};
    }
}
