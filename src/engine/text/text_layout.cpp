/*
 * Breaks a text into lines for a font, size and width, searches for the largest size that fits,
 * and turns lines into glyph corners. `Read` must come first: pictures, break places and the
 * remembered lines all belong to the current text, and a new text resets them. Break places come
 * from ICU and do not depend on the size, so they are found once, when a line is first too long.
 * `Place` needs lines that were broken with the same setting and text, since it measures the
 * characters again.
 */
#include "engine/text/text_layout.h"

#include <unicode/brkiter.h>

#include <algorithm>
#include <cmath>

#include "engine/draw/picture.h"
#include "engine/text/font.h"

namespace {

// Height and lower edge of a picture in a line of text, relative to the font size.
constexpr float kPictureHeight = 1.15f;
constexpr float kPictureBottom = -0.2f;

constexpr float kSlack = 0.01f;    ///< tolerance, so that a text fits a box of exactly its size
constexpr float kSizeStep = 0.5f;  ///< precision of the search for the largest font size

// Created on first use and shared by all layouts, so two threads must not search for breaks at the
// same time.
icu::BreakIterator* LineBreaks() {
    static const std::unique_ptr<icu::BreakIterator> iterator = [] {
        UErrorCode status = U_ZERO_ERROR;
        return std::unique_ptr<icu::BreakIterator>(
            icu::BreakIterator::createLineInstance(icu::Locale::getChinese(), status));
    }();
    return iterator.get();
}

// These characters may hang over the end of a line, and do not count towards its width there.
bool IsSpace(char32_t code) {
    return code == ' ' || code == '\n' || code == '\t' || code == U'\u3000';
}

}  // namespace

TextLayout::TextLayout(std::string_view text, TextMarks marks) {
    Read(text, marks);
}

void TextLayout::Read(std::string_view text, TextMarks marks) {
    content = ReadMarks(text, marks, std::move(content));
    pictures.clear(), breakBefore.clear();
    // Resetting the setting is enough to forget a result, as no setting with a font equals the
    // default one. The lines keep their memory for the next `Break`.
    for (Broken& known : broken) known.setting = {};
    for (std::size_t i = 0; i < content.styles.size(); ++i) {
        if (content.styles[i].picture.empty()) continue;
        // Done only once a picture turns up, so that `pictures` stays empty for plain texts. Later
        // rounds of the loop change nothing here.
        pictures.resize(content.styles.size());
        pictures[i] = Label::FindPicture(content.styles[i].picture);
    }
}

// A size from a mark is absolute: it replaces the label's size, and stays the same while
// `LargestSize` tries others.
float TextLayout::SizeOf(const MarkedCharacter& character, const TextSetting& setting) const {
    const float own = content.StyleOf(character).size;
    return own > 0 ? own : setting.size;
}

float TextLayout::AdvanceOf(const MarkedCharacter& character, const TextSetting& setting) const {
    if (content.StyleOf(character).picture.empty()) {
        return setting.font->Advance(character.code) * SizeOf(character, setting);
    }
    return BoxOf(character, setting).width;
}

/// Returns the box of a character, relative to the pen on the baseline.
Rect TextLayout::BoxOf(const MarkedCharacter& character, const TextSetting& setting) const {
    const float size = SizeOf(character, setting);
    if (const Picture* picture = PictureOf(character)) {
        // The width follows from the picture's proportions: at size 20, a picture of 60 by 30 is
        // 23 high and 46 wide, and begins 4 below the baseline. The lower limit of 1 avoids a
        // division by zero.
        const float height = size * kPictureHeight;
        return {0, size * kPictureBottom, height * picture->Size().x / std::max(picture->Size().y, 1.0f), height};
    }
    // A picture that was not found gets an empty box, and thus no advance, instead of the glyph of
    // its placeholder character.
    if (!content.StyleOf(character).picture.empty()) return {};
    const Rect& box = setting.font->Drawn(character.code).box;
    return {box.x * size, box.y * size, box.width * size, box.height * size};
}

// ICU reports places in 16-bit units, while lines count characters. A character beyond U+FFFF
// takes two units, so "a", an emoji and "b" give the `places` 0, 1, 1, 2.
void TextLayout::FindBreaks() {
    const auto& characters = content.characters;
    icu::UnicodeString units;
    std::vector<int> places;  // for each 16-bit unit of the text, the index of its character
    for (std::size_t i = 0; i < characters.size(); ++i) {
        // Count a picture as a letter, so that no line breaks between the picture and a number next to it.
        const bool isPicture = !content.StyleOf(characters[i]).picture.empty();
        units.append(static_cast<UChar32>(isPicture ? U'A' : characters[i].code));
        places.resize(units.length(), static_cast<int>(i));
    }
    // Filled even if there is no iterator. `BreakNew` takes a filled list as a finished search,
    // and then splits long lines at any character.
    breakBefore.assign(characters.size(), false);
    icu::BreakIterator* const breaks = LineBreaks();
    if (!breaks) return;
    breaks->setText(units);
    for (int at = breaks->first(); at != icu::BreakIterator::DONE; at = breaks->next()) {
        // The last boundary is the end of the text, which has no character.
        if (at < units.length()) breakBefore[places[at]] = true;
    }
}

void TextLayout::AddLine(TextLines& out, int begin, int end, const TextSetting& setting) const {
    TextLine line{begin, end};
    float pen = 0;
    line.ascent = setting.font->Ascent() * setting.size;
    line.descent = setting.font->Descent() * setting.size;
    bool isFirst = true;
    for (int i = begin; i < end; ++i) {
        const MarkedCharacter& character = content.characters[i];
        pen += AdvanceOf(character, setting);
        if (IsSpace(character.code)) continue;
        // Set only at visible characters, so blanks at the end are left out but those in between
        // count.
        line.width = pen;
        const float size = SizeOf(character, setting);
        // A line of blanks keeps the height of the label's font size. The first visible character
        // drops it, so a line with only small characters becomes lower.
        if (isFirst) line.ascent = line.descent = 0;
        isFirst = false;
        line.ascent = std::max(line.ascent, setting.font->Ascent() * size);
        line.descent = std::max(line.descent, setting.font->Descent() * size);
    }
    out.size.x = std::max(out.size.x, line.width);
    if (!out.lines.empty()) {
        const TextLine& above = out.lines.back();
        // Spacing stretches every line but the last: two lines of height 20 with a spacing of 1.5
        // need 20 + 10 + 20 = 50.
        out.size.y += (above.ascent + above.descent) * (setting.lineSpacing - 1);
    }
    out.size.y += line.ascent + line.descent;
    out.lines.push_back(line);
}

// A miss overwrites the result that was computed earlier of the two, so a label that alternates
// between two settings breaks its text only once for each. The swap moves the contents, so the
// returned reference shows these lines only until the next miss.
const TextLines& TextLayout::Break(const TextSetting& setting) {
    for (const Broken& known : broken) {
        if (known.setting == setting) return known.lines;
    }
    std::swap(broken[0], broken[1]);
    broken[0].setting = {};
    BreakNew(setting, broken[0].lines);
    broken[0].setting = setting;
    return broken[0].lines;
}

// Fills each line as far as it goes, then returns to the last allowed break. With a width of 5 and
// advances of 1, "one two" overflows at 'w'; the first line takes characters 0 to 4 with width 3,
// and the next begins at 't'. An empty text has no lines.
void TextLayout::BreakNew(const TextSetting& setting, TextLines& out) {
    out.lines.clear();
    out.size = {}, out.cutsWords = false;
    const auto& characters = content.characters;
    const int count = static_cast<int>(characters.size());
    if (count == 0) return;
    const float limit = setting.width + kSlack;
    int begin = 0, lastBreak = 0;
    float pen = 0;
    for (int i = 0; i < count; ++i) {
        if (characters[i].code == '\n') {
            AddLine(out, begin, i, setting);
            // The newline itself belongs to no line.
            begin = lastBreak = i + 1;
            pen = 0;
            continue;
        }
        if (!breakBefore.empty() && breakBefore[i]) lastBreak = i;
        pen += AdvanceOf(characters[i], setting);
        // The first character of a line is accepted however wide it is; otherwise the loop would
        // never advance.
        if (pen <= limit || i == begin || IsSpace(characters[i].code)) continue;
        // Until now no breaks were tracked for this line, so the last one is searched backwards
        // from the character that overflowed.
        if (breakBefore.empty()) {
            FindBreaks();
            for (lastBreak = i; lastBreak > begin && !breakBefore[lastBreak];) --lastBreak;
        }
        if (lastBreak <= begin) lastBreak = i, out.cutsWords = true;
        AddLine(out, begin, lastBreak, setting);
        begin = lastBreak;
        // The loop's `++i` leads back to `begin`, so the characters after the break are measured
        // again for their new line.
        i = begin - 1;
        pen = 0;
    }
    // After a final newline this adds an empty line.
    AddLine(out, begin, count, setting);
}

// Searches by halving, which relies on smaller sizes fitting whenever a larger one does. The
// trials go to `trial` and leave the cache of `Break` alone.
float TextLayout::LargestSize(TextSetting setting, Vec2 room, float minSize, float maxSize) {
    const auto fits = [&](float size) {
        setting.size = size;
        BreakNew(setting, trial);
        return trial.size.x <= room.x + kSlack && trial.size.y <= room.y + kSlack && !trial.cutsWords;
    };
    if (fits(maxSize) || maxSize <= minSize) return maxSize;
    // `low` and `high` count steps of `kSizeStep` above `minSize`.
    int low = 0, high = static_cast<int>(std::ceil((maxSize - minSize) / kSizeStep));
    // `high` never fits; `low` fits or is still 0, which is not tested. From 10 to 20, if sizes up
    // to 14.2 fit, the trials are 15, 12.5, 13.5, 14 and 14.5, and the result is 14.
    while (high - low > 1) {
        const int middle = (low + high) / 2;
        (fits(minSize + static_cast<float>(middle) * kSizeStep) ? low : high) = middle;
    }
    return minSize + static_cast<float>(low) * kSizeStep;
}

void TextLayout::Place(const TextLines& lines, const TextSetting& setting, Rect box, TextAlign align, float unit,
                       std::vector<TextGlyph>& glyphs) {
    const Vec2 share = ShareOf(align);
    glyphs.assign(content.characters.size(), {});
    // Newlines lie outside all lines, so they get their code here; the check after each line
    // depends on it.
    for (std::size_t i = 0; i < glyphs.size(); ++i) glyphs[i].character = content.characters[i].code;
    // The y axis points up. A text of height 40 in a box of height 100 at y = 0 begins at 70 if
    // its share is 0.5.
    float top = box.y + (box.height - lines.size.y * unit) * share.y + lines.size.y * unit;
    for (const TextLine& line : lines.lines) {
        const float baseline = top - line.ascent * unit;
        float pen = box.x + (box.width - line.width * unit) * share.x;
        for (int i = line.begin; i < line.end; ++i) {
            const MarkedCharacter& character = content.characters[i];
            const Rect shape = BoxOf(character, setting);
            const Vec2 min{pen + shape.x * unit, baseline + shape.y * unit};
            const float advance = AdvanceOf(character, setting);
            const float width = shape.width > 0 ? shape.width : advance;  // blanks have no shape
            const Vec2 max{min.x + width * unit, min.y + shape.height * unit};
            // The corners run from the lower left over the upper left and upper right to the lower
            // right.
            glyphs[i] = {character.code, shape.width > 0, baseline, {min, {min.x, max.y}, max, {max.x, min.y}}};
            pen += advance * unit;
        }
        const auto end = static_cast<std::size_t>(line.end);
        if (end < glyphs.size() && glyphs[end].character == '\n') {
            // The newline gets a place without extent at the end of its line.
            const Vec2 place{pen, baseline};
            glyphs[end] = {'\n', false, baseline, {place, place, place, place}};
        }
        top -= (line.ascent + line.descent) * setting.lineSpacing * unit;
    }
}
