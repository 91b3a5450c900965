#pragma once

#include <cmath>
#include <limits>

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
