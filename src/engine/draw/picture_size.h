#pragma once

#include <string_view>
#include <vector>

/// True if the header of a PNG or JPEG file states a width and height of at most `longestSide` pixels. Check this
/// before decoding an untrusted file: a tiny file may state a huge size, and decoding it would use up the memory.
bool HasSidesUpTo(std::string_view bytes, unsigned longestSide);

/// Returns the numbers of an attribute of an SVG's first element; none if the attribute is missing or has a unit.
std::vector<float> SvgNumbers(std::string_view drawing, std::string_view attribute);
