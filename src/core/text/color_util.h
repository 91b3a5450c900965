#pragma once

#include <string_view>

#include "engine/base/math.h"

// These classes read colours such as "#ffe062". They use the first sequence of enough hexadecimal digits in the text,
// and ignore everything around it. If there is none, they return black and log an error.

/// For texts with or without an alpha.
class ColorUtil {
public:
    /// Six digits, or eight with alpha.
    static Color ParseHexString(std::string_view hexString);
};

/// For texts whose number of digits the caller knows.
class ColorExtend {
public:
    /// Reads six digits. The colour is opaque, even if two more digits follow.
    static Color ParseHexString(std::string_view hexString);
    /// Reads eight digits, of which the last two are the alpha.
    static Color ParseHexAplaString(std::string_view hexString);
};
