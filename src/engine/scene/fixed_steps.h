#pragma once

#include <cmath>

/// For motion that is given for each frame of 60 a second: tells how many such steps fit into the time that has passed,
/// so that it looks the same at every frame rate.
///     for (int i = steps.Take(seconds); i > 0; --i) MoveBall();
class FixedSteps {
public:
    static constexpr float kSeconds = 1.0f / 60;
    /// After a longer pause the game goes on where it stood, it does not catch up.
    static constexpr int kMost = 15;

    int Take(float seconds) {
        left += seconds;
        // To the nearest step: frames of 60 a second are never quite even, and none of them may be left out.
        const int steps = static_cast<int>(std::lround(left / kSeconds));
        if (steps > kMost) {
            left = 0;
            return kMost;
        }
        left -= static_cast<float>(steps) * kSeconds;
        return steps;
    }

private:
    float left = 0;
};
