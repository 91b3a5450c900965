/*
 * Turns a typed text with inline marks into a flat list of characters, each with an index into a
 * list of styles. One cursor walks the text; at '<' or '[' the reader tries a mark, and what does
 * not parse is added as ordinary characters. Open colours and sizes lie on two separate stacks. A
 * change to them only sets a flag, and the next added character creates the new style. A link runs
 * the same loop again over the part between '#' and ']'.
 */
#include "engine/text/marks.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/assets/style.h"
#include "engine/base/parts.h"
#include "engine/base/text.h"
#include "engine/text/label.h"

namespace {

// Longer marks are shown as typed. Otherwise a text full of open brackets would take long to search.
constexpr std::size_t kLongestMark = 200;
// Longer texts are cut, to save memory. This is about twenty screens of text.
constexpr std::size_t kMostCharacters = 10'000;
// A mark with a larger size is refused and therefore shown as typed.
constexpr float kLargestSize = 1000;
constexpr Color kLinkColor{0.27f, 0.55f, 0.85f, 1};

// Shifts bind tighter than `&`, so each term picks one byte: 0xFFA500 gives 255, 165 and 0, stored
// as 1, 0.647 and 0.
constexpr Color FromHex(std::uint32_t rgb) {
    return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
            static_cast<float>(rgb & 255) / 255, 1};
}

constexpr struct {
    std::string_view name;
    Color color;
} kColorNames[] = {
    {"black", FromHex(0x000000)},  {"blue", FromHex(0x0000FF)},   {"cyan", FromHex(0x00FFFF)},
    {"gray", FromHex(0x808080)},   {"green", FromHex(0x008000)},  {"grey", FromHex(0x808080)},
    {"orange", FromHex(0xFFA500)}, {"purple", FromHex(0x800080)}, {"red", FromHex(0xFF0000)},
    {"white", FromHex(0xFFFFFF)},  {"yellow", FromHex(0xFFEB04)},
};

/// Removes `start` from the beginning of a text, ignoring case. Returns false if the text begins differently.
bool Take(std::string_view& text, std::string_view start) {
    // `substr` stops at the end of the text, so a text shorter than `start` simply compares as
    // different.
    if (!SameIgnoringCase(text.substr(0, start.size()), start)) return false;
    text.remove_prefix(start.size());
    return true;
}

// Removes one pair of equal quotes. The size check comes first because `front` needs a character,
// and because a lone quote is not a pair.
std::string_view WithoutQuotes(std::string_view text) {
    const bool isQuoted = text.size() >= 2 && text.front() == text.back() && (text[0] == '"' || text[0] == '\'');
    return isQuoted ? text.substr(1, text.size() - 2) : text;
}

// The fixed names win over palette entries of the same name. Everything else, including "#RRGGBB",
// is left to the style sheet.
std::optional<Color> ReadColor(std::string_view text) {
    const auto found = std::find_if(std::begin(kColorNames), std::end(kColorNames),
                                    [&](const auto& entry) { return SameIgnoringCase(entry.name, text); });
    return found == std::end(kColorNames) ? StyleSheet::FindColor(text) : found->color;
}

class MarkReader {
public:
    MarkReader(std::string_view text, TextMarks marks, MarkedText spare)
        : text(text), marks(marks), out(std::move(spare)) {
        // Clearing keeps the memory of `spare`. Style 0 must be the default one, since characters
        // before the first mark refer to it.
        out.characters.clear(), out.links.clear();
        out.styles.assign(1, TextStyle());
        out.characters.reserve(std::min(text.size(), kMostCharacters));
    }

    MarkedText Read() {
        ReadUntil(text.size());
        return std::move(out);
    }

private:
    void ReadUntil(std::size_t end) {
        while (at < end && out.characters.size() < kMostCharacters) {
            // A mark must close within this view, so inside a link it cannot reach past the
            // closing bracket.
            const std::string_view rest = text.substr(at, std::min(end - at, kLongestMark));
            if (rest[0] == '<' && marks == TextMarks::All && ReadMark(rest)) continue;
            if (rest[0] == '[' && marks != TextMarks::None && ReadLink(rest)) continue;
            const char32_t code = NextCodePoint(text, at);
            if (code != '\r') Add(code);
        }
    }

    void Add(char32_t code) {
        // Creating the style this late lets neighbouring marks share one: "a<color=red><size=30>b"
        // needs only styles 0 and 1. The innermost open colour and size count.
        if (styleChanged) {
            TextStyle style;
            if (!colors.empty()) style.isColored = true, style.color = colors.back();
            if (!sizes.empty()) style.size = sizes.back();
            out.styles.push_back(std::move(style));
            styleChanged = false;
        }
        out.characters.push_back({code, static_cast<std::uint32_t>(out.styles.size() - 1)});
    }

    // Moves the cursor only on success; otherwise the caller adds '<' as a character. For
    // "<size=30>", `close` is 8 and the mark is "size=30".
    bool ReadMark(std::string_view rest) {
        const std::size_t close = rest.find('>');
        if (close == std::string_view::npos || !ApplyMark(rest.substr(1, close - 1))) return false;
        at += close + 1;
        return true;
    }

    bool ApplyMark(std::string_view mark) {
        if (mark.starts_with('#') || Take(mark, "color=")) {
            const auto color = ReadColor(WithoutQuotes(mark));
            return color && Open(colors, *color);
        }
        if (Take(mark, "size=")) {
            const auto size = ReadNumber<float>(WithoutQuotes(mark));
            return size && *size > 0 && *size <= kLargestSize && Open(sizes, *size);
        }
        if (Take(mark, "sprite name=")) {
            const std::string_view name = WithoutQuotes(mark);
            if (name.empty()) return false;
            // The flag is set before and after the character, so that the picture's name goes into
            // a style that no earlier or later character shares.
            styleChanged = true;
            Add(U'\uFFFC');
            out.styles.back().picture = name;
            return styleChanged = true;
        }
        if (SameIgnoringCase(mark, "/color")) return Close(colors);
        if (SameIgnoringCase(mark, "/size")) return Close(sizes);
        return false;
    }

    template <class Value>
    bool Open(std::vector<Value>& open, Value value) {
        open.push_back(value);
        return styleChanged = true;
    }
    template <class Value>
    bool Close(std::vector<Value>& open) {
        // A closing mark with nothing open is still accepted, and so disappears from the text.
        if (!open.empty()) open.pop_back();
        return styleChanged = true;
    }

    // In "[-12#Sword]", `hash` is 4 and `close` is 10, which gives the id -12 and the name
    // "Sword". A missing '#' is refused too, because `npos` is not below `close`.
    bool ReadLink(std::string_view rest) {
        const std::size_t close = rest.find(']'), hash = rest.find('#');
        if (close == std::string_view::npos || hash >= close || hash + 1 == close) return false;
        const auto id = ReadNumber<int>(rest.substr(1, hash - 1));
        if (!id) return false;

        // The name is copied as typed, including any marks in it.
        TextLink link{std::string(rest.substr(hash + 1, close - hash - 1)), *id};
        link.begin = static_cast<int>(out.characters.size());
        const std::size_t end = at + close;
        // Restoring these copies ends the marks opened inside the link, and reopens outer ones
        // that were closed inside it.
        const auto outerColors = colors;
        const auto outerSizes = sizes;
        colors.push_back(StyleSheet::FindColor("link").value_or(kLinkColor));
        styleChanged = true;
        Add('[');
        at += hash + 1;
        ReadUntil(end);
        Add(']');
        // Set outright, because `ReadUntil` stops early once the text has its most characters.
        at = end + 1;
        colors = outerColors;
        sizes = outerSizes;
        styleChanged = true;
        // The range includes both brackets: "[Sword]" at the start of a text runs from 0 to 7.
        link.end = static_cast<int>(out.characters.size());
        out.links.push_back(std::move(link));
        return true;
    }

    std::string_view text;
    TextMarks marks;
    std::size_t at = 0;
    MarkedText out;
    std::vector<Color> colors;
    std::vector<float> sizes;
    bool styleChanged = false;
};

}  // namespace

MarkedText ReadMarks(std::string_view text, TextMarks marks, MarkedText spare) {
    return MarkReader(text, marks, std::move(spare)).Read();
}
