/*
 * Generates the shared random numbers and keeps a record of the draws made through `RandomRange`,
 * `RandMount` and `RandTime`. These three go through `Draw`, which advances the one shared
 * generator and appends to the one shared list. Calling `Random()` directly advances the same
 * generator but leaves no record. The list grows until `StartRandom` clears it.
 */
#include "config/random_mgr.h"

#include <algorithm>
#include <chrono>

#include "protocol/messages.h"

using GameProto::Random_action;
using GameProto::Random_data;
using GameProto::Random_result;

// The cast keeps the low 32 bits of the milliseconds, so seeds repeat after about 49.7 days of
// clock time.
SimpleRandom::SimpleRandom()
    : previous(static_cast<std::uint32_t>(
          std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now().time_since_epoch())
              .count())) {}

std::uint32_t SimpleRandom::Next() {
    // Unsigned arithmetic wraps at 32 bits, which is well defined and part of the sequence; a
    // signed or wider type would change it.
    previous = previous * 1664525u + 1013904223u;
    return previous;
}

std::uint32_t SimpleRandom::Next(std::uint32_t minValue, std::uint32_t maxValue) {
    // Leaves the state untouched, so a range of one number doesn't shift later draws.
    if (minValue == maxValue) return minValue;
    const auto [low, high] = std::minmax(minValue, maxValue);
    const std::uint32_t span = high - low + 1;  // overflows to 0 if the range contains all 32-bit numbers
    const std::uint32_t value = Next();
    // For bounds 3 and 7 the span is 5; a raw value of 12 gives 12 % 5 = 2 and returns 5.
    return low + (span == 0 ? value : value % span);
}

SimpleRandom& RandomMgr::Random() {
    static SimpleRandom random;
    return random;
}

std::vector<Random_data>& RandomMgr::GetResult() {
    static std::vector<Random_data> draws;
    return draws;
}

namespace {
/// Draws a number from `startValue` to `last`, and records it with `endValue` as the upper bound.
int Draw(int startValue, int endValue, int last, Random_action action, Random_result result) {
    // The bounds become unsigned here, so a range must not cross zero.
    const int value = static_cast<int>(RandomMgr::Random().Next(startValue, last));
    Random_data draw = RandomMgr::GetRandomData(endValue, action, result, value);
    draw.set_random_min_value(startValue);
    RandomMgr::GetResult().push_back(std::move(draw));
    return value;
}
}  // namespace

int RandomMgr::RandomRange(int startValue, int endValue, Random_action actionType, Random_result result) {
    // `RandomRange(1, 5)` can return 6, although its record names 5 as the maximum.
    return Draw(startValue, endValue, endValue + 1, actionType, result);
}

int RandomMgr::RandMount(int startValue, int endValue, Random_action actionType) {
    return Draw(startValue, endValue, endValue, actionType, GameProto::RANDOM_RESULT_OBJECT_COUNT);
}

int RandomMgr::RandTime(int startValue, int endValue, Random_action actionType) {
    return Draw(startValue, endValue, endValue + 1, actionType, GameProto::RANDOM_RESULT_TIME);
}

Random_data RandomMgr::GetRandomData(int value, Random_action type, Random_result result, int resultValue) {
    Random_data draw;
    draw.set_random_max_value(value);
    draw.set_random_action(type);
    draw.set_random_result(result);
    draw.set_random_result_value(resultValue);
    return draw;
}

void RandomMgr::SetSetPrevious(int previous) {
    Random().SetPrevious(static_cast<std::uint32_t>(previous));
}

void RandomMgr::StartRandom() {
    // Leaves the generator's state alone; only `SetSetPrevious` rewinds it.
    GetResult().clear();
}
