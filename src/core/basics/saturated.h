#pragma once

#include <cmath>
#include <concepts>
#include <limits>
#include <utility>

/// Drops the fraction and limits the number to the range of `Whole`; NaN becomes 0. A plain cast of a number outside
/// this range would be undefined behaviour.
template <class Whole = int>
Whole Saturated(double number) {
    using Limits = std::numeric_limits<Whole>;
    if (std::isnan(number)) return 0;
    if (number >= static_cast<double>(Limits::max())) return Limits::max();
    if (number <= static_cast<double>(Limits::min())) return Limits::min();
    return static_cast<Whole>(number);
}

/// Limits an integer to the range of `Whole`.
template <class Whole = int, std::integral Number>
constexpr Whole Saturated(Number number) {
    using Limits = std::numeric_limits<Whole>;
    if (std::cmp_greater(number, Limits::max())) return Limits::max();
    if (std::cmp_less(number, Limits::min())) return Limits::min();
    return static_cast<Whole>(number);
}
