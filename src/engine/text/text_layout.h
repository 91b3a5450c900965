#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/text/label.h"
#include "engine/text/marks.h"

class Font;
class Picture;

/// The settings that decide where the lines of a text break and how much space they need.
struct TextSetting {
    Font* font = nullptr;
    float size = 0;
    float width = 0;  ///< width of the box, or infinity if lines must not wrap
    float lineSpacing = 1;
    friend bool operator==(const TextSetting&, const TextSetting&) = default;
};

struct TextLine {
    int begin = 0, end = 0;  ///< characters
    float width = 0;         ///< without blanks at the end
    float ascent = 0, descent = 0;
};

/// The lines of a text, and the space that they need.
struct TextLines {
    std::vector<TextLine> lines;
    Vec2 size;
    bool cutsWords = false;  ///< true if a word was longer than a line, and was split
};

/// Breaks a text into lines and places its characters, for measuring and drawing.
class TextLayout {
public:
    TextLayout(std::string_view text, TextMarks marks);
    /// Replaces the text but reuses the memory, so that a running countdown allocates nothing.
    void Read(std::string_view text, TextMarks marks);

    const MarkedText& Content() const { return content; }
    const TextLines& Break(const TextSetting& setting);
    /// Returns the largest font size in this range at which the text fits into `room`, or minSize if none does.
    float LargestSize(TextSetting setting, Vec2 room, float minSize, float maxSize);
    /// Places the characters in the box. `unit` is the length of one unit of font size in the box's coordinates.
    void Place(const TextLines& lines, const TextSetting& setting, Rect box, TextAlign align, float unit,
               std::vector<TextGlyph>& glyphs);

    /// Returns the picture that replaces a character; null if there is none.
    const Picture* PictureOf(const MarkedCharacter& character) const {
        return pictures.empty() ? nullptr : pictures[character.style].get();
    }

private:
    void BreakNew(const TextSetting& setting, TextLines& out);
    float SizeOf(const MarkedCharacter& character, const TextSetting& setting) const;
    float AdvanceOf(const MarkedCharacter& character, const TextSetting& setting) const;
    Rect BoxOf(const MarkedCharacter& character, const TextSetting& setting) const;
    void FindBreaks();
    void AddLine(TextLines& out, int begin, int end, const TextSetting& setting) const;

    MarkedText content;
    /// one for each style, null for styles without a picture; empty if the whole text has no pictures
    std::vector<std::shared_ptr<Picture>> pictures;
    /// for each character, true if a line may break before it; empty until a line is too long
    std::vector<bool> breakBefore;

    struct Broken {
        TextSetting setting;
        TextLines lines;
    };
    TextLines trial;   ///< reused by `LargestSize` for each size that it tries
    Broken broken[2];  ///< cache of the last two results of Break
};
