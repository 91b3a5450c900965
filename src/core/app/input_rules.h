#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What players may type. The checks fit the filter of a `TextInput`: they return the character, or 0 to refuse it.
class InputRules {
public:
    static constexpr std::u32string_view InvalidCustomChars = U"'\"~`@$%^&*()+=><|{}/\\:;";
    static constinit int inputTextMaxLimit;  ///< in bytes

    /// Refuses what makes the text longer than the limit.
    static char32_t OnValidateInput(const std::string& text, int charIndex, char32_t addedChar);
    static char32_t OnChatValidateInput(const std::string& text, int charIndex, char32_t addedChar);
    static bool IsValidChar(char32_t c);
    static bool IsNumber(char32_t c) { return c >= '0' && c <= '9'; }
    static bool IsNumberOrLetter(char32_t c) { return IsNumber(c) || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); }

    static const std::vector<std::string>& AllWordBlockList();
    /// The first blocked word in a text, however it is spaced, punctuated or capitalised; empty when there is none.
    static std::string CheckWordBlock(std::string_view text);
};
