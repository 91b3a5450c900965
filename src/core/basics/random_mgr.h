#pragma once

#include <cstdint>
#include <vector>

namespace GameProto {
class Random_data;
enum Random_action : int;
enum Random_result : int;
}  // namespace GameProto

/// Random numbers that are a pure function of the state: the same seed always gives the same game.
class SimpleRandom {
public:
    /// Seeded from the time since the machine started.
    SimpleRandom();
    explicit SimpleRandom(std::uint32_t seed) : previous(seed) {}

    std::uint32_t Previous() const { return previous; }
    void SetPrevious(std::uint32_t state) { previous = state; }

    std::uint32_t Next();
    /// From 0 to the bound, both included.
    std::uint32_t Next(std::uint32_t maxValue) { return Next(0, maxValue); }
    /// Between two bounds in either order, both included. Equal bounds take no number from the sequence.
    std::uint32_t Next(std::uint32_t minValue, std::uint32_t maxValue);

private:
    std::uint32_t previous;
};

/// The one generator that gameplay shares, and the record of the draws that must be explainable afterwards.
class RandomMgr {
public:
    static constexpr std::uint32_t MAX_VALUE = 10000;  ///< chances are out of this

    static SimpleRandom& Random();

    /// Draws from start to end + 1, both included.
    static int RandomRange(int startValue, int endValue, GameProto::Random_action actionType,
                           GameProto::Random_result result);
    /// Draws a count from start to end, both included.
    static int RandMount(int startValue, int endValue, GameProto::Random_action actionType);
    /// Draws a time from start to end + 1, both included.
    static int RandTime(int startValue, int endValue, GameProto::Random_action actionType);

    /// A record of a draw from 0 to the value; it is not kept.
    static GameProto::Random_data GetRandomData(int value, GameProto::Random_action type,
                                                GameProto::Random_result result, int resultValue);

    static void SetSetPrevious(int previous);
    /// Empties the record.
    static void StartRandom();
    static std::vector<GameProto::Random_data>& GetResult();
};
