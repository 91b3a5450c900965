#pragma once

#include <string>
#include <string_view>

/// Makes another player's text safe to show: cuts it to `mostUnits` UTF-16 code units, and replaces control characters
/// by blanks and invalid bytes by U+FFFD.
std::string TameText(std::string_view text, int mostUnits);
/// Like `TameText`, but for names: also replaces blocked words. With `cache`, keeps the result in memory for further
/// calls.
std::string TameName(std::string_view name, bool cache);
