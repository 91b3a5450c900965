#pragma once

#include "engine/base/math.h"

/// Returns an opaque colour, as in HexColor(0xFAD136).
constexpr Color HexColor(unsigned rgb) {
    const auto part = [rgb](int shift) { return static_cast<float>(rgb >> shift & 0xFF) / 255.0f; };
    return {part(16), part(8), part(0), 1};
}
