#pragma once

#include <string_view>
#include <vector>

/// Whether a PNG or JPEG file claims no more pixels than this in either direction. A few bytes from outside may claim a
/// size that no memory can hold, and the decoders would try.
bool HasSidesUpTo(std::string_view bytes, unsigned longestSide);

/// Numbers of an attribute in the first element of a drawing; empty when it is not there, or has a unit.
std::vector<float> SvgNumbers(std::string_view drawing, std::string_view attribute);
