#pragma once

#include <numeric>
#include <random>
#include <vector>

/// The hand's own chance, which nothing in the game draws from.
class Dice {
public:
    explicit Dice(unsigned seed) : source(seed) {}

    unsigned Next() { return source(); }
    int Below(int bound) { return static_cast<int>(Next() % static_cast<unsigned>(bound)); }
    bool OneIn(int count) { return Below(count) == 0; }
    float Part() { return static_cast<float>(Below(10'000)) / 10'000; }  ///< from 0 to just under 1

    /// An entry of a list that is not empty.
    auto AnyOf(const auto& all) { return all[Below(static_cast<int>(std::size(all)))]; }
    /// An index, as likely as its weight.
    std::size_t ByWeight(const std::vector<float>& weights) {
        float left = Part() * std::accumulate(weights.begin(), weights.end(), 0.0f);
        std::size_t index = 0;
        while (index + 1 < weights.size() && left >= weights[index]) left -= weights[index++];
        return index;
    }

private:
    std::mt19937 source;
};
