#pragma once

#include <string>
#include <string_view>

/// Translates a Chinese text in the code into the game's language, using content/texts/word_for_word.json. A text that
/// is missing there is returned unchanged. Never use this for names or texts of players.
std::string InGameLanguage(std::string_view chinese);
