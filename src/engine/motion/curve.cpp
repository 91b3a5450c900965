/*
 * Evaluates a curve by cubic Hermite interpolation between the two keys around a time. The binary
 * search needs keys sorted by time.
 */
#include "engine/motion/curve.h"

#include <algorithm>

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    // Finds the first key strictly after the time, so the width below is above zero even when keys
    // share a time.
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float at, const CurveKey& key) { return at < key.time; });
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const CurveKey& a = next[-1];
    const CurveKey& b = *next;
    const float width = b.time - a.time;
    const float t = (time - a.time) / width;
    const float t2 = t * t;
    const float t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * width * a.slopeOut + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * width * b.slopeIn;
}
