#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

enum class TextMarks : int;

/// How a stretch of a text differs from the rest.
struct TextStyle {
    bool isColored = false;
    Color color;          ///< in place of the label's, which still fades it
    float size = 0;       ///< 0: the label's
    std::string picture;  ///< shown in place of the character
};

struct MarkedCharacter {
    char32_t code = 0;
    std::uint32_t style = 0;  ///< index into the styles
};

/// A link such as "[-12#Sword]", shown as "[Sword]".
struct TextLink {
    std::string name;
    int id = 0;
    int begin = 0, end = 0;  ///< characters
};

/// A text taken apart: what can be seen, and how it looks.
struct MarkedText {
    std::vector<MarkedCharacter> characters;
    std::vector<TextStyle> styles{TextStyle()};
    std::vector<TextLink> links;

    const TextStyle& StyleOf(const MarkedCharacter& character) const { return styles[character.style]; }
};

/// Marks are <color=name>, <color=#RRGGBB>, <color=#RRGGBBAA>, <size=n> and <sprite name=x>. They may be nested; one
/// left open runs to the end, an unknown or unfinished one shows as typed.
/// `spare` only lends its memory.
MarkedText ReadMarks(std::string_view text, TextMarks marks, MarkedText spare = {});
