#pragma once

#include <string>
#include <string_view>

/// Translates a Chinese text from the source code into the game's language, using content/texts/word_for_word.json.
/// Returns the text unchanged if it is missing there. Never use this for names or texts of players.
std::string InGameLanguage(std::string_view chinese);
