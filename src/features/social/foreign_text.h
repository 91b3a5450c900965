#pragma once

#include <string>
#include <string_view>

/// What another player wrote, made fit for a row: at most so many 16-bit units, blanks in place of control characters,
/// U+FFFD in place of broken bytes.
std::string TameText(std::string_view text, int mostUnits);
/// The name of a player or a league, tamed and without blocked words.
std::string TameName(std::string_view name, bool cache);
