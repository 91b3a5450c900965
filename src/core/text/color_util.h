#pragma once

#include <string_view>

#include "engine/base/math.h"

// Colours written as hexadecimal digits, such as "#ffe062". The first place in the text that fits counts, whatever
// stands around it; without one the answer is black and an error line.

/// For texts that say themselves whether they carry an alpha.
class ColorUtil {
public:
    /// Six digits, or eight with alpha.
    static Color ParseHexString(std::string_view hexString);
};

/// For texts whose form the caller knows.
class ColorExtend {
public:
    /// Six digits; the colour is opaque even if two more follow.
    static Color ParseHexString(std::string_view hexString);
    /// Eight digits, the last two being alpha.
    static Color ParseHexAplaString(std::string_view hexString);
};
