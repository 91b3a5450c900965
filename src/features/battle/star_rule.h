#pragma once

/// Computes how many stars a fight earns.
struct StarRule {
    static constexpr int STAR_MOUNT_ONE = 1000, STAR_MOUNT_TWO = 1400, STAR_MOUNT_THREE = 2000;

    static float ScoreOfSurvivors(int count);
    static int GetStar(float score);
};
