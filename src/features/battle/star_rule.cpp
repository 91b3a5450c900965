/*
 * Turns survivors into a score and a score into stars: 1 survivor scores 1000 (one star), 3 about
 * 1639 (two), 5 about 2063 (three).
 */
#include "features/battle/star_rule.h"

#include <cmath>

float StarRule::ScoreOfSurvivors(int count) {
    return count < 1 ? 0 : std::pow(static_cast<float>(count), 0.45f) * 1000;
}

int StarRule::GetStar(float score) {
    if (score < STAR_MOUNT_ONE) return 0;
    if (score < STAR_MOUNT_TWO) return 1;
    return score < STAR_MOUNT_THREE ? 2 : 3;
}
