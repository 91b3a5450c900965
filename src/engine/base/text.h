#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Texts are stored as UTF-8. But the server and the config tables measure texts in UTF-16 code units, for example in
// limits such as "at most 100 characters". `ToUnits` and `FromUnits` convert between the two.

/// Returns the code point that starts at byte `at`, and moves `at` past it. Returns U+FFFD for invalid bytes.
char32_t NextCodePoint(std::string_view text, std::size_t& at);
void AppendCodePoint(std::string& out, char32_t codePoint);
/// Returns the end of the next piece of a text that is typed piece by piece: one character or a whole coloured span.
std::size_t EndOfNextPiece(std::string_view text, std::size_t at);

/// True if the texts are equal, ignoring the case of the letters A to Z.
bool SameIgnoringCase(std::string_view a, std::string_view b);
/// Converts the letters A to Z to lower case.
std::string LowerCase(std::string text);

/// Converts UTF-8 to UTF-16.
std::u16string ToUnits(std::string_view text);
/// Converts UTF-16 to UTF-8. Leaves out halves of surrogate pairs, for example at the end of a text that is shown
/// letter by letter.
std::string FromUnits(std::u16string_view units);

/// Returns the length in UTF-16 code units.
int UnitCount(std::string_view text);
/// Returns at most `count` UTF-16 code units of the text, beginning with unit `first`, as UTF-8. Leaves out characters
/// that are cut in half.
std::string UnitPart(std::string_view text, int first, int count);
