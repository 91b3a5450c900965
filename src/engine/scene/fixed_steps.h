#pragma once

#include <cmath>

/// Divides time into steps of 1/60 second, for motion that is defined in such steps. The motion then looks the same at
/// every frame rate:
///     for (int i = steps.Take(seconds); i > 0; --i) MoveBall();
class FixedSteps {
public:
    static constexpr float kSeconds = 1.0f / 60;
    /// The most steps that one call returns. After a longer pause, the game continues where it stopped instead of
    /// catching up.
    static constexpr int kMost = 15;

    int Take(float seconds) {
        left += seconds;
        // Round to the nearest step: at 60 frames a second, the frames vary a little in length, and each must get one
        // step.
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
