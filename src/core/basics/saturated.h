#pragma once

#include <cmath>
#include <concepts>
#include <limits>
#include <utility>

/// The whole part of a number, or the nearest that the type holds; 0 for what is no number. A plain cast is undefined
/// there, and the server's times and bonuses can lead there.
template <class Whole = int>
Whole Saturated(double number) {
    using Limits = std::numeric_limits<Whole>;
    if (std::isnan(number)) return 0;
    if (number >= static_cast<double>(Limits::max())) return Limits::max();
    if (number <= static_cast<double>(Limits::min())) return Limits::min();
    return static_cast<Whole>(number);
}

/// The nearest number that fits, for a whole number of another size or sign: most of the server's are larger than ours.
template <class Whole = int, std::integral Number>
constexpr Whole Saturated(Number number) {
    using Limits = std::numeric_limits<Whole>;
    if (std::cmp_greater(number, Limits::max())) return Limits::max();
    if (std::cmp_less(number, Limits::min())) return Limits::min();
    return static_cast<Whole>(number);
}
