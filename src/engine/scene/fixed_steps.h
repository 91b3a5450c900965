#pragma once

#include <cmath>

/// Divides time into steps of 1/60 second, so that motion looks the same at every frame rate:
///     for (int i = steps.Take(seconds); i > 0; --i) MoveBall();
class FixedSteps {
public:
    static constexpr float kSeconds = 1.0f / 60;
    /// The most steps that `Take` returns. After a long pause, the remaining time is dropped.
    static constexpr int kMost = 15;

    int Take(float seconds) {
        left += seconds;
        // Round, so that at 60 frames a second each frame gets one step, even if its length varies a little.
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
