/*
 * Decodes received text one code point at a time and rebuilds it within a length limit; names pass
 * the word filter after that cut.
 */
#include "features/social/foreign_text.h"

#include "account/web/text_filter.h"
#include "engine/base/text.h"

namespace {
constexpr int kLongestName = 32;

bool IsControl(char32_t code) {
    return code < 0x20 || (code >= 0x7F && code < 0xA0) || code == 0x2028 || code == 0x2029;
}
}  // namespace

std::string TameText(std::string_view text, int mostUnits) {
    std::string tamed;
    for (std::size_t at = 0; at < text.size();) {
        const char32_t code = NextCodePoint(text, at);
        // A code point above 0xFFFF costs two units and is never split: with a limit of 3, two
        // letters and an emoji keep just the letters.
        mostUnits -= code > 0xFFFF ? 2 : 1;
        if (mostUnits < 0) break;
        AppendCodePoint(tamed, IsControl(code) ? U' ' : code);
    }
    return tamed;
}

std::string TameName(std::string_view name, bool cache) {
    return TextFilter::FilterBlockWords(TameText(name, kLongestName), cache);
}
