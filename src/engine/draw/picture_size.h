#pragma once

#include <string_view>
#include <vector>

/// True if a PNG or JPEG file claims at most this many pixels in either direction. Check this before decoding an
/// untrusted file: a few bytes may claim a size that no memory can hold, and the decoders would try.
bool HasSidesUpTo(std::string_view bytes, unsigned longestSide);

/// Returns the numbers of an attribute of an SVG's first element; none if the attribute is missing or has a unit.
std::vector<float> SvgNumbers(std::string_view drawing, std::string_view attribute);
