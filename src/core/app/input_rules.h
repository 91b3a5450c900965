#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Rules for what players may type. The functions `On...` are filters for a `TextInput`: they return the character, or
/// 0 to refuse it.
class InputRules {
public:
    static constexpr std::u32string_view InvalidCustomChars = U"'\"~`@$%^&*()+=><|{}/\\:;";
    static constinit int inputTextMaxLimit;  ///< in bytes

    /// Refuses invalid characters, and those that would make the text longer than `inputTextMaxLimit`.
    static char32_t OnValidateInput(const std::string& text, int charIndex, char32_t addedChar);
    static char32_t OnChatValidateInput(const std::string& text, int charIndex, char32_t addedChar);
    static bool IsValidChar(char32_t c);
    static bool IsNumber(char32_t c) { return c >= '0' && c <= '9'; }
    static bool IsNumberOrLetter(char32_t c) { return IsNumber(c) || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); }

    static const std::vector<std::string>& AllWordBlockList();
    /// Returns a blocked word that the text contains, ignoring spaces, punctuation and letter case; empty if there is
    /// none.
    static std::string CheckWordBlock(std::string_view text);
};
