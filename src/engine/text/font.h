#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/math.h"

/// The content of a font resource: which font files to use, and how the font looks. All lengths are relative to the
/// font size.
struct FontSettings {
    /// A character comes from the first file that has it. "name.ttc:2" means the third font inside that file.
    std::vector<std::string> files;
    float weight = 0;                     ///< added to both sides of each stroke
    float ascent = 0.9f, descent = 0.3f;  ///< height of a line above and below the baseline
};

/// A font that draws each character only once, as distances to its edge, so that one picture serves all sizes and
/// outlines.
class Font : public Asset {
public:
    struct Glyph {
        float advance = 0;
        Rect box;  ///< relative to the pen on the baseline, with a margin for outlines; empty for blanks
        Rect uv;
        std::uint16_t page = 0;
        bool isDrawn = false;
        bool isPicture = false;  ///< true if it has its own colours, like an emoji
    };

    explicit Font(FontSettings settings);
    ~Font() override;
    /// Returns the font of all labels that name no other.
    static const std::shared_ptr<Font>& Default();

    float Ascent() const { return settings.ascent; }
    float Descent() const { return settings.descent; }
    float Advance(char32_t character) { return Find(character).advance; }
    /// Returns the character with its picture, which the first call draws.
    const Glyph& Drawn(char32_t character);

    static constexpr int kPixels = 48;  ///< font size at which characters are drawn
    static constexpr int kRange = 6;    ///< pixels on both sides of a character's edge for which the distance is known

private:
    class Faces;
    Glyph& Find(char32_t character);
    void Draw(char32_t character, Glyph& glyph);

    FontSettings settings;
    std::unique_ptr<Faces> faces;
    std::unordered_map<char32_t, Glyph> glyphs;
};
