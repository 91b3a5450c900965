/*
 * Checks a message against word rules and returns the words that matched. AdRule::Find tries the
 * single rules first, where one match is enough, and then the combinations, which count how many
 * of their rules match. Both go through SingleRule::Match, which keeps the found word and the
 * compiled patterns in the rule itself, so the same rules must not be matched on two threads at
 * once.
 */
#include "account/web/ad_rule.h"

#include <unicode/translit.h>

#include <memory>

namespace {
// For example, "加微信" becomes "jiā wēi xìn", then "jia wei xin", and finally "jiaweixin". If ICU
// cannot create the converter, only the spaces are removed.
std::string ToPinYin(std::string_view message) {
    static const std::unique_ptr<icu::Transliterator> converter = [] {
        UErrorCode status = U_ZERO_ERROR;
        return std::unique_ptr<icu::Transliterator>(
            icu::Transliterator::createInstance("Han-Latin; Latin-ASCII; Lower", UTRANS_FORWARD, status));
    }();
    auto text = icu::UnicodeString::fromUTF8({message.data(), static_cast<int>(message.size())});
    if (converter) converter->transliterate(text);
    std::string pinyin;
    text.toUTF8String(pinyin);
    std::erase(pinyin, ' ');
    return pinyin;
}
}  // namespace

bool SingleRule::Match(std::string_view text) {
    for (std::size_t i = 0; i < wordList.size(); ++i) {
        // Patterns are added in step with the words, even for an empty word, so that patterns[i]
        // belongs to wordList[i].
        if (useRegex && i == patterns.size()) patterns.emplace_back(wordList[i]);
        if (wordList[i].empty()) continue;  // would be found in every text
        const bool isFound = useRegex ? patterns[i].IsIn(text) : text.find(wordList[i]) != std::string_view::npos;
        if (!isFound) continue;
        matchedWord = wordList[i];
        return true;
    }
    return false;
}

std::optional<std::string> AdRule::Find(std::string_view message) {
    std::optional<std::string> pinyin;
    const auto matches = [&](SingleRule& rule) {
        if (!rule.matchPinYin) return rule.Match(message);
        if (!pinyin) pinyin = ToPinYin(message);
        return rule.Match(*pinyin);
    };
    for (SingleRule& rule : singleRule) {
        if (matches(rule)) return rule.matchedWord;
    }
    for (CombineRule& combination : combineRule) {
        int count = 0;
        std::string words;
        for (SingleRule& rule : combination.rules) {
            if (!matches(rule)) continue;
            ++count;
            words += rule.matchedWord + "，";
        }
        // Without the check for count > 0, a combination whose minMatchCount is 0 would match
        // every message.
        if (count > 0 && count >= combination.minMatchCount) return words;
    }
    return {};
}
