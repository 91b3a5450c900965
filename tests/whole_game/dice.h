#pragma once

#include <numeric>
#include <random>
#include <vector>

/// Random numbers for the simulated player only. The game itself never uses them.
class Dice {
public:
    explicit Dice(unsigned seed) : source(seed) {}

    unsigned Next() { return source(); }
    int Below(int bound) { return static_cast<int>(Next() % static_cast<unsigned>(bound)); }
    bool OneIn(int count) { return Below(count) == 0; }
    float Part() { return static_cast<float>(Below(10'000)) / 10'000; }  ///< in [0, 1)

    /// Returns a random entry of a list that is not empty.
    auto AnyOf(const auto& all) { return all[Below(static_cast<int>(std::size(all)))]; }
    /// Returns a random index. The higher its weight, the more likely it is.
    std::size_t ByWeight(const std::vector<float>& weights) {
        float left = Part() * std::accumulate(weights.begin(), weights.end(), 0.0f);
        std::size_t index = 0;
        while (index + 1 < weights.size() && left >= weights[index]) left -= weights[index++];
        return index;
    }

private:
    std::mt19937 source;
};
