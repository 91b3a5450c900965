#pragma once

#include <string_view>

/// Whether a PNG or JPEG file claims no more pixels than this in either direction. A few bytes from outside may claim a
/// size that no memory can hold, and the decoders would try.
bool HasSidesUpTo(std::string_view bytes, unsigned longestSide);
