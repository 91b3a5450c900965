#pragma once

#include <string_view>

#include "engine/base/math.h"

// These read colours such as "#ffe062". They use the first place in the text with enough hexadecimal digits, and ignore
// what surrounds it. If there is none, they return black and log an error.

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
