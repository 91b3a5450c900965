#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

enum class TextMarks : int;

/// How some characters differ from the rest of their text.
struct TextStyle {
    bool isColored = false;
    Color color;          ///< replaces the label's colour, whose alpha still applies
    float size = 0;       ///< 0: the label's size
    std::string picture;  ///< shown instead of the character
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

/// A text whose marks have been read: its visible characters, and how they look.
struct MarkedText {
    std::vector<MarkedCharacter> characters;
    std::vector<TextStyle> styles{TextStyle()};
    std::vector<TextLink> links;

    const TextStyle& StyleOf(const MarkedCharacter& character) const { return styles[character.style]; }
};

/// Reads the marks of a text: <color=name>, <color=#RRGGBB>, <color=#RRGGBBAA>, <size=n> and <sprite name=x>. Marks may
/// be nested. One without an end applies to the rest of the text; unknown or incomplete marks are shown as typed.
/// The result reuses the memory of `spare`.
MarkedText ReadMarks(std::string_view text, TextMarks marks, MarkedText spare = {});
