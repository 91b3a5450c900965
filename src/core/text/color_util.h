#pragma once

#include <string_view>

#include "engine/base/math.h"

// Both classes find a colour such as "#ffe062" anywhere in a text. If there is none, they return black and log an
// error.

class ColorUtil {
public:
    /// Reads six digits, or eight with alpha.
    static Color ParseHexString(std::string_view hexString);
};

class ColorExtend {
public:
    /// Reads six digits; the colour is always opaque.
    static Color ParseHexString(std::string_view hexString);
    /// Reads eight digits, with alpha.
    static Color ParseHexAplaString(std::string_view hexString);
};
