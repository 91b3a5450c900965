#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/math.h"

/// What the file of a font resource says: where the real font lies and how it is to look. All lengths are parts of
/// the font size.
struct FontSettings {
    std::vector<std::string>
        files;         ///< a character comes from the first that has it; "name.ttc:2": the third face of it
    float weight = 0;  ///< added to both sides of a stroke
    float ascent = 0.9f, descent = 0.3f;  ///< of a line, around the baseline
};

/// A font that draws each character once, as distances to its edge, so that one picture serves all sizes and outlines.
class Font : public Asset {
public:
    struct Glyph {
        float advance = 0;
        Rect box;  ///< around the pen on the baseline, with room for an outline; empty for blanks
        Rect uv;
        std::uint16_t page = 0;
        bool isDrawn = false;
        bool isPicture = false;  ///< in colours of its own, as emojis are
    };

    explicit Font(FontSettings settings);
    ~Font() override;
    /// The one that labels without a font of their own use.
    static const std::shared_ptr<Font>& Default();

    float Ascent() const { return settings.ascent; }
    float Descent() const { return settings.descent; }
    float Advance(char32_t character) { return Find(character).advance; }
    /// Brings the character onto the pages when that has not happened yet.
    const Glyph& Drawn(char32_t character);

    static constexpr int kPixels = 48;  ///< font size of the pictures
    static constexpr int kRange = 6;    ///< their distances reach so many pixels to both sides of the edge

private:
    class Faces;
    Glyph& Find(char32_t character);
    void Draw(char32_t character, Glyph& glyph);

    FontSettings settings;
    std::unique_ptr<Faces> faces;
    std::unordered_map<char32_t, Glyph> glyphs;
};
