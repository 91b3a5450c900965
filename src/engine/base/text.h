#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Texts are UTF-8. But limits and positions that the server and the tables use, such as "at most 100 characters", count
// 16-bit units. These helpers convert between the two.

/// Returns the code point at `at` and moves `at` behind it. Invalid bytes read as U+FFFD.
char32_t NextCodePoint(std::string_view text, std::size_t& at);
void AppendCodePoint(std::string& out, char32_t codePoint);

/// Compares two texts and ignores the case of the letters a to z.
bool SameIgnoringCase(std::string_view a, std::string_view b);

/// Converts to 16-bit units, for example to show a text unit by unit.
std::u16string ToUnits(std::string_view text);
/// Converts back to UTF-8. Leaves out incomplete surrogate pairs, for example at the end of a partly shown text.
std::string FromUnits(std::u16string_view units);

/// Length in 16-bit units.
int UnitCount(std::string_view text);
/// Returns at most `count` units, beginning with unit `first`. Never returns half a character.
std::string UnitPart(std::string_view text, int first, int count);
