/*
 * Computes easing curves and a spring-like approach to a target. EaseAt derives three variants of
 * each family from its In form, using the order of the enum values. SmoothTowards is independent
 * of the eases and keeps its state in the caller's velocity.
 */
#include "engine/motion/ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/describe.h"

namespace {

constexpr float kPi = std::numbers::pi_v<float>;

// Joins four parabola pieces, the later ones shifted to their middle and raised. For t = 0.5 the
// second piece applies: t becomes about -0.045, and the result is 0.0156 + 0.75, about 0.766.
float Bounce(float t) {
    constexpr float k = 7.5625f;
    constexpr float width = 2.75f;
    if (t < 1 / width) return k * t * t;
    for (const auto& [end, middle, height] :
         {std::array{2.0f, 1.5f, 0.75f}, std::array{2.5f, 2.25f, 0.9375f}, std::array{3.0f, 2.625f, 0.984375f}}) {
        if (t >= end / width) continue;
        t -= middle / width;
        return k * t * t + height;
    }
    return 1;
}

/// Computes the In form of each family. The Out and InOut forms are derived from it by mirroring.
float In(Ease family, float t) {
    switch (family) {
        case Ease::InSine:
            return 1 - std::cos(t * kPi / 2);
        case Ease::InQuad:
            return t * t;
        case Ease::InCubic:
            return t * t * t;
        case Ease::InQuart:
            return t * t * t * t;
        case Ease::InQuint:
            return t * t * t * t * t;
        case Ease::InExpo:
            return t <= 0 ? 0 : std::exp2(10 * (t - 1));
        case Ease::InCirc:
            return 1 - std::sqrt(std::max(0.0f, 1 - t * t));
        case Ease::InBack:
            return t * t * (2.70158f * t - 1.70158f);
        case Ease::InElastic:
            return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * (2 * kPi) / 0.3f);
        case Ease::InBounce:
            return 1 - Bounce(1 - t);
        default:
            return t;
    }
}

}  // namespace

float EaseAt(Ease ease, float time) {
    // Pins both ends exactly, since some formulas only come near 0 or 1 there.
    if (time <= 0) return 0;
    if (time >= 1) return 1;
    if (ease <= Ease::Linear) return time;
    // From InSine on, the values come in triples of In, Out and InOut. OutQuad has index 4 and
    // remainder 1, so its family is one value back, InQuad. At time 0.25 it gives 1 - 0.75 * 0.75
    // = 0.4375.
    const int index = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    const Ease family = static_cast<Ease>(static_cast<int>(ease) - index % 3);
    switch (index % 3) {
        case 0:
            return In(family, time);
        case 1:
            return 1 - In(family, 1 - time);
        default:
            return time < 0.5f ? In(family, 2 * time) / 2 : 1 - In(family, 2 - 2 * time) / 2;
    }
}

std::span<const EnumName> EaseNames() {
    return describe_detail::EnumNames<Ease>();
}

float SmoothTowards(float current, float target, float& velocity, float smoothTime, float seconds) {
    if (seconds <= 0) return current;
    // A critically damped spring, solved exactly, so that the frame rate does not change the motion.
    const float rate = 2 / std::max(smoothTime, 0.0001f);
    const float distance = current - target;
    const float decay = std::exp(-rate * seconds);
    const float push = velocity + rate * distance;
    const float result = target + (distance + push * seconds) * decay;
    velocity = (velocity - rate * push * seconds) * decay;
    // True when the result lies beyond the target as seen from the start. The value then stops at
    // the target and loses its velocity. A start exactly on the target is exempt, so that
    // remaining velocity can still carry it away.
    const bool passed = (target > current) == (result > target);
    if (!passed || distance == 0) return result;
    velocity = 0;
    return target;
}
