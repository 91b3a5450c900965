#pragma once

#include <string>
#include <string_view>

/// A text that code holds word for word, in Chinese, for who plays in another language:
/// content/texts/word_for_word.json has it by its Chinese words. All else stays as it is. Never for what players have
/// written or are called.
std::string InGameLanguage(std::string_view chinese);
