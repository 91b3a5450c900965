#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

enum class TextMarks : int;

/// The look that marks such as <color=red> give to characters.
struct TextStyle {
    bool isColored = false;
    Color color;          ///< replaces the label's colour; the label's alpha still applies
    float size = 0;       ///< font size; 0 for the label's own size
    std::string picture;  ///< name of the picture that replaces the character; empty if none does
};

struct MarkedCharacter {
    char32_t code = 0;
    std::uint32_t style = 0;  ///< index in `MarkedText::styles`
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

/// Reads the marks that `marks` allows: <color=name>, <color=#RRGGBB>, <color=#RRGGBBAA>, <#RRGGBB>, <size=n>, links
/// such as "[-12#Sword]", and <sprite name=x>. Marks may be nested. A colour or size that is not closed applies to the
/// rest of the text or, inside a link, of the link. Unknown or incomplete marks are shown as typed. Colour names
/// are common ones such as "red", and those of the palette. The result reuses the memory of `spare`.
MarkedText ReadMarks(std::string_view text, TextMarks marks, MarkedText spare = {});
