#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Texts are UTF-8. Limits and positions that peers and tables rely on count 16-bit units, as in "at most 100
// characters"; these helpers speak them.

/// Reads the code point at `at` and moves on; broken bytes read as U+FFFD.
char32_t NextCodePoint(std::string_view text, std::size_t& at);
void AppendCodePoint(std::string& out, char32_t codePoint);

/// Alike but for the letter case of a to z.
bool SameIgnoringCase(std::string_view a, std::string_view b);

/// For walking a text unit by unit.
std::u16string ToUnits(std::string_view text);
/// Half of a pair, as a walk leaves it, is left out until its other half follows.
std::string FromUnits(std::u16string_view units);

/// Length in 16-bit units.
int UnitCount(std::string_view text);
/// The units from `first` on, at most `count` of them; never half a character.
std::string UnitPart(std::string_view text, int first, int count);
