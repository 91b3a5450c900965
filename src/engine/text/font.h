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
    float weight = 0;                     ///< thickness added on each side of a stroke
    float ascent = 0.9f, descent = 0.3f;  ///< height of a line above and below the baseline
};

/// Draws each character only once, for all font sizes and outlines: as a signed distance field or, for emojis, as a
/// picture.
class Font : public Asset {
public:
    struct Glyph {
        float advance = 0;
        /// The drawn area, with a margin for outlines, relative to the pen position on the baseline. The unit is the
        /// font size. Empty for blanks.
        Rect box;
        Rect uv;
        std::uint16_t page = 0;
        bool isDrawn = false;
        bool isPicture = false;  ///< true for emojis, which have their own colours
    };

    explicit Font(FontSettings settings);
    ~Font() override;
    static const std::shared_ptr<Font>& Default();

    float Ascent() const { return settings.ascent; }
    float Descent() const { return settings.descent; }
    float Advance(char32_t character) { return Find(character).advance; }
    /// Returns the character's glyph. The first call draws it.
    const Glyph& Drawn(char32_t character);

    static constexpr int kPixels = 48;  ///< font size, in pixels, at which the distance fields are drawn
    /// the distance field reaches this many pixels inside and outside a character's edge
    static constexpr int kRange = 6;

private:
    class Faces;
    Glyph& Find(char32_t character);
    void Draw(char32_t character, Glyph& glyph);

    FontSettings settings;
    std::unique_ptr<Faces> faces;
    std::unordered_map<char32_t, Glyph> glyphs;
};
