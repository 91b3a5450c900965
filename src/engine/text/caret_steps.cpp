/*
 * Moves a caret through UTF-8 text by code points, visible characters and words. The character
 * functions walk the bytes from the start of the text on each call. The word functions convert the
 * text to UTF-16, ask ICU for word boundaries and turn the result back into character indices.
 */
#include "engine/text/caret_steps.h"

#include <unicode/brkiter.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <memory>

#include "engine/base/text.h"
#include "engine/text/font.h"

namespace {

icu::UnicodeString UnitsOf(std::string_view text) {
    return icu::UnicodeString::fromUTF8({text.data(), static_cast<int>(text.size())});
}

/// Returns an iterator over the words of `units`, which must exist as long as the iterator. Null if the system lacks
/// the data for it.
std::unique_ptr<icu::BreakIterator> WordsOf(const icu::UnicodeString& units) {
    // ICU functions do nothing if the status they receive is already a failure, so it must start
    // as success.
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::BreakIterator> words(
        icu::BreakIterator::createWordInstance(icu::Locale::getChinese(), status));
    if (words) words->setText(units);
    return words;
}

}  // namespace

int CountCharacters(std::string_view text) {
    int count = 0;
    for (std::size_t at = 0; at < text.size(); ++count) NextCodePoint(text, at);
    return count;
}

std::size_t OffsetOfCharacter(std::string_view text, int character) {
    std::size_t at = 0;
    while (character-- > 0 && at < text.size()) NextCodePoint(text, at);
    return at;
}

bool IsAddition(std::string_view text, int character) {
    std::size_t at = OffsetOfCharacter(text, character);
    if (at >= text.size()) return false;
    const char32_t code = NextCodePoint(text, at);
    // A newline has no advance either, but the caret must be able to stop at it.
    return code != U'\n' && Font::Default()->Advance(code) == 0;
}

int CharacterBefore(std::string_view text, int caret) {
    do --caret;
    while (caret > 0 && IsAddition(text, caret));
    // From caret 0, the loop ends at -1.
    return std::max(caret, 0);
}

int CharacterAfter(std::string_view text, int caret) {
    // Past the end, `IsAddition` is false, which ends the loop.
    do ++caret;
    while (IsAddition(text, caret));
    return std::min(caret, CountCharacters(text));
}

int WordBefore(std::string_view text, int caret) {
    const icu::UnicodeString units = UnitsOf(text);
    const auto words = WordsOf(units);
    // ICU counts UTF-16 units, and an emoji can take two, so the caret is converted first. In "ab
    // cd" with the caret at 3, the boundary before it is 2, where a blank begins, so the loop goes
    // on to 0.
    int at = words ? words->preceding(units.moveIndex32(0, caret)) : 0;
    while (at > 0 && u_isblank(units.char32At(at))) at = words->previous();
    return units.countChar32(0, std::max(at, 0));
}

int WordAfter(std::string_view text, int caret) {
    const icu::UnicodeString units = UnitsOf(text);
    const auto words = WordsOf(units);
    // In "ab cd" with the caret at 2, the next boundary is 3, behind the blank, so the loop goes
    // on to 5.
    int at = words ? words->following(units.moveIndex32(0, caret)) : units.length();
    while (at > 0 && at < units.length() && u_isblank(units.char32At(at - 1))) at = words->next();
    return at < 0 ? units.countChar32() : units.countChar32(0, at);
}

std::pair<int, int> WordAt(std::string_view text, int caret) {
    const icu::UnicodeString units = UnitsOf(text);
    const auto words = WordsOf(units);
    if (!words) return {0, CountCharacters(text)};
    const int at = units.moveIndex32(0, caret);
    int end = words->following(at);
    // The rule status belongs to the boundary found last, so read it before `preceding` moves the
    // iterator. In "ab cd" with the caret at 2, the segment up to 3 is a blank, so the result is 0
    // and 2.
    const bool isWord = end != icu::BreakIterator::DONE && words->getRuleStatus() >= UBRK_WORD_NONE_LIMIT;
    if (!isWord) end = at;  // the caret is behind the word
    const int begin = std::max(words->preceding(end), 0);
    return {units.countChar32(0, begin), units.countChar32(0, end)};
}
