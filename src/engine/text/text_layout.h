#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/text/label.h"
#include "engine/text/marks.h"

class Font;
class Picture;

/// What lines are broken by.
struct TextSetting {
    Font* font = nullptr;
    float size = 0;
    float width = 0;  ///< of the box; infinite for no wrapping
    float lineSpacing = 1;
    friend bool operator==(const TextSetting&, const TextSetting&) = default;
};

struct TextLine {
    int begin = 0, end = 0;  ///< characters
    float width = 0;         ///< without blanks at its end
    float ascent = 0, descent = 0;
};

/// All lines of a text and the room that they take.
struct TextLines {
    std::vector<TextLine> lines;
    Vec2 size;
    bool cutsWords = false;  ///< a word was longer than a line
};

/// A text on its way from marks to places. Measuring and drawing go through here, so they always agree.
class TextLayout {
public:
    TextLayout(std::string_view text, TextMarks marks);
    /// Takes another text and keeps its memory, so that a countdown allocates nothing.
    void Read(std::string_view text, TextMarks marks);

    const MarkedText& Content() const { return content; }
    const TextLines& Break(const TextSetting& setting);
    /// The largest font size between two at which the text fits its box.
    float LargestSize(TextSetting setting, Vec2 room, float minSize, float maxSize);
    /// Puts the characters into the box; `unit` is the length of one unit of the font size.
    void Place(const TextLines& lines, const TextSetting& setting, Rect box, TextAlign align, float unit,
               std::vector<TextGlyph>& glyphs);

    /// The picture that stands in place of a character; null when it is missing.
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
    std::vector<std::shared_ptr<Picture>> pictures;  ///< by style; empty when there are none
    std::vector<bool> breakBefore;                   ///< by character; empty until a line is too long

    struct Broken {
        TextSetting setting;
        TextLines lines;
    };
    TextLines trial;   ///< of the search for the largest size
    Broken broken[2];  ///< the latest ones: mostly the present box, and without wrapping
};
