/*
 * Filters characters as they are typed, and searches whole texts for blocked words. Both `On...`
 * filters share `IsValidChar`, but only `OnValidateInput` also limits the length. The word search
 * loads its list when first needed and then keeps it.
 */
#include "core/app/input_rules.h"

#include <unicode/unistr.h>

#include <algorithm>

#include "core/resources/res_mgr.h"
#include "engine/base/parts.h"
#include "engine/base/regex.h"
#include "engine/base/text.h"

constinit int InputRules::inputTextMaxLimit = 50;

bool InputRules::IsValidChar(char32_t c) {
    return InvalidCustomChars.find(c) == InvalidCustomChars.npos;
}

char32_t InputRules::OnValidateInput(const std::string& text, int, char32_t addedChar) {
    std::string added;
    AppendCodePoint(added, addedChar);
    // Sizes are in UTF-8 bytes: at 48 of 50 bytes, a Latin letter still fits, but a Chinese
    // character of three bytes does not. A negative limit counts as 0, because converted to
    // `size_t` it would become huge.
    const bool fits = text.size() + added.size() <= static_cast<std::size_t>(std::max(inputTextMaxLimit, 0));
    return fits && IsValidChar(addedChar) ? addedChar : 0;
}

char32_t InputRules::OnChatValidateInput(const std::string&, int, char32_t addedChar) {
    return IsValidChar(addedChar) ? addedChar : 0;
}

/// Reads the list of blocked words, one on each line.
static std::vector<std::string> LoadBlockedWords() {
    std::vector<std::string> words;
    const auto file = ResMgr::Load<TextFile>("WordBlockListTable");
    std::string_view rest = file ? std::string_view(file->text) : std::string_view();
    while (!rest.empty()) {
        const std::string_view word = TakePart(rest, "\r\n");
        if (!word.empty()) words.emplace_back(word);
    }
    return words;
}

const std::vector<std::string>& InputRules::AllWordBlockList() {
    static std::vector<std::string> words;
    if (words.empty()) words = LoadBlockedWords();  // load again if empty: an update may have added the file
    return words;
}

std::string InputRules::CheckWordBlock(std::string_view text) {
    static const TextPattern wordBlockFilterRegex(R"(\p{P}|\p{Z}|\p{S}|&)");
    const auto folded = [](std::string_view part) {
        return icu::UnicodeString::fromUTF8({part.data(), static_cast<int>(part.size())}).foldCase();
    };
    if (text.empty()) return {};
    // Stripping comes before the search, so separators can't hide a word: "B.a-D" becomes "bad".
    const icu::UnicodeString cleaned = folded(wordBlockFilterRegex.Replace(text, ""));
    const auto& words = AllWordBlockList();
    const auto found =
        std::ranges::find_if(words, [&](const std::string& word) { return cleaned.indexOf(folded(word)) >= 0; });
    // Returns the first match in list order, spelled as in the list, not as typed.
    return found == words.end() ? std::string() : *found;
}
