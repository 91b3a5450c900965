/*
 * Reads and writes UTF-8 with ICU's macros and converts it to and from UTF-16. NextCodePoint does
 * the decoding and AppendCodePoint the encoding; the conversions, the unit count and the typing
 * helper are loops or single steps built on them.
 */
#include "engine/base/text.h"

#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <cstdint>

// The caller must make sure that at is less than the size of the text.
char32_t NextCodePoint(std::string_view text, std::size_t& at) {
    UChar32 codePoint;
    U8_NEXT_OR_FFFD(reinterpret_cast<const std::uint8_t*>(text.data()), at, text.size(), codePoint);
    return static_cast<char32_t>(codePoint);
}

void AppendCodePoint(std::string& out, char32_t codePoint) {
    std::uint8_t bytes[U8_MAX_LENGTH];
    int length = 0;
    UBool isError = false;
    U8_APPEND(bytes, length, U8_MAX_LENGTH, static_cast<UChar32>(codePoint), isError);
    // Surrogates and values above U+10FFFF are errors and add nothing. FromUnits relies on this to
    // drop half pairs.
    if (!isError) out.append(reinterpret_cast<const char*>(bytes), length);
}

std::size_t EndOfNextPiece(std::string_view text, std::size_t at) {
    constexpr std::string_view kSpanStart = "<color=", kSpanEnd = "</color>";
    // For "<color=red>Hi</color>!" and at = 0, the piece ends at 21, before the exclamation mark.
    // Without a closing tag, the opening tag is taken character by character.
    const std::size_t spanEnd = text.substr(at).starts_with(kSpanStart) ? text.find(kSpanEnd, at) : text.npos;
    if (spanEnd != text.npos) return spanEnd + kSpanEnd.size();
    NextCodePoint(text, at);
    return at;
}

namespace {
// Leaves bytes of multi-byte characters alone, as they lie outside A to Z.
char Lower(char c) {
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
}
}  // namespace

bool SameIgnoringCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, Lower, Lower);
}

std::string LowerCase(std::string text) {
    std::ranges::transform(text, text.begin(), Lower);
    return text;
}

std::u16string ToUnits(std::string_view text) {
    std::u16string units;
    units.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const char32_t codePoint = NextCodePoint(text, at);
        if (codePoint < 0x10000) {
            units += static_cast<char16_t>(codePoint);
        } else {
            units += {U16_LEAD(codePoint), U16_TRAIL(codePoint)};
        }
    }
    return units;
}

std::string FromUnits(std::u16string_view units) {
    std::string text;
    text.reserve(units.size());
    for (std::size_t at = 0; at < units.size();) {
        UChar32 codePoint;
        U16_NEXT(units.data(), at, units.size(), codePoint);
        AppendCodePoint(text, static_cast<char32_t>(codePoint));
    }
    return text;
}

int UnitCount(std::string_view text) {
    int count = 0;
    for (std::size_t at = 0; at < text.size();) count += NextCodePoint(text, at) < 0x10000 ? 1 : 2;
    return count;
}

std::string UnitPart(std::string_view text, int first, int count) {
    // A text never has more UTF-16 units than bytes, so a count of at least the byte size covers
    // everything without a conversion.
    if (first == 0 && static_cast<std::size_t>(std::max(count, 0)) >= text.size()) return std::string(text);
    const std::u16string units = ToUnits(text);
    // A negative first counts as 0, and one past the end gives an empty result, where substr would
    // throw.
    const auto begin = std::min<std::size_t>(std::max(first, 0), units.size());
    return FromUnits(std::u16string_view(units).substr(begin, std::max(count, 0)));
}
