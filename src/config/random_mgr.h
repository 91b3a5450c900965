#pragma once

#include <cstdint>
#include <vector>

namespace GameProto {
class Random_data;
enum Random_action : int;
enum Random_result : int;
}  // namespace GameProto

/// A random number generator. The same seed always produces the same numbers.
class SimpleRandom {
public:
    /// Seeded from the time since the machine started.
    SimpleRandom();
    explicit SimpleRandom(std::uint32_t seed) : previous(seed) {}

    std::uint32_t Previous() const { return previous; }
    void SetPrevious(std::uint32_t state) { previous = state; }

    std::uint32_t Next();
    /// Returns a number from 0 to `maxValue`, both included.
    std::uint32_t Next(std::uint32_t maxValue) { return Next(0, maxValue); }
    /// Returns a number between two bounds, both included and in any order.
    std::uint32_t Next(std::uint32_t minValue, std::uint32_t maxValue);

private:
    std::uint32_t previous;
};

/// The shared random generator for loot, merges and shop offers. `RandomRange`, `RandMount` and `RandTime` also record
/// their results, which only the test scene "TestBench" reads.
class RandomMgr {
public:
    static constexpr std::uint32_t MAX_VALUE = 10000;  ///< chances are given out of this number: 500 means 5 %

    static SimpleRandom& Random();

    /// Draws and records a number from `startValue` to `endValue` + 1, both included.
    static int RandomRange(int startValue, int endValue, GameProto::Random_action actionType,
                           GameProto::Random_result result);
    /// Draws and records a count from `startValue` to `endValue`, both included.
    static int RandMount(int startValue, int endValue, GameProto::Random_action actionType);
    /// Draws and records a time from `startValue` to `endValue` + 1, both included.
    static int RandTime(int startValue, int endValue, GameProto::Random_action actionType);

    /// Creates the record of a draw, without adding it to the recorded draws.
    static GameProto::Random_data GetRandomData(int value, GameProto::Random_action type,
                                                GameProto::Random_result result, int resultValue);

    static void SetSetPrevious(int previous);
    /// Clears the recorded draws.
    static void StartRandom();
    static std::vector<GameProto::Random_data>& GetResult();
};
