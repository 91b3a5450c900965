#pragma once

#include <string>
#include <string_view>

/// Makes another player's text safe to show: cuts it to `mostUnits` UTF-16 code units, and replaces control characters
/// by blanks and invalid bytes by U+FFFD.
std::string TameText(std::string_view text, int mostUnits);
/// Like `TameText`, but for the name of a player or an alliance: also replaces blocked words.
std::string TameName(std::string_view name, bool cache);
