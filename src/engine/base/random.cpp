/*
 * Draws numbers from one generator per thread, seeded from the random device on first use, so
 * SeedRandom affects only the calling thread.
 */
#include "engine/base/random.h"

#include <random>

namespace {
std::mt19937& Source() {
    thread_local std::mt19937 source{std::random_device()()};
    return source;
}
}  // namespace

int RandomInt(int a, int b) {
    return b <= a ? a : std::uniform_int_distribution(a, b - 1)(Source());
}

float RandomFloat(float a, float b) {
    constexpr auto kLast = static_cast<float>(std::mt19937::max());
    return Lerp(a, b, static_cast<float>(Source()()) / kLast);
}

Vec2 RandomInDisc() {
    // Retries points outside the circle, which keeps the results evenly spread.
    while (true) {
        const Vec2 point{RandomFloat(-1, 1), RandomFloat(-1, 1)};
        if (Dot(point, point) <= 1) return point;
    }
}

void SeedRandom(unsigned seed) {
    Source().seed(seed);
}
