/*
 * Checks how marks in a text become styles, pictures and links. Shown turns the result of
 * ReadMarks back into one string, so that a case compares the characters and the changes of style
 * at once. A link shows there only by its colour and brackets, so two of the tests also look into
 * the list of links.
 */
#include "engine/text/marks.h"

#include <gtest/gtest.h>

#include "engine/assets/content_folder.h"
#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/text/label.h"

namespace {

/// Returns the visible text, with the new style in braces wherever the style changes.
std::string Shown(std::string_view text, TextMarks marks = TextMarks::All) {
    const MarkedText read = ReadMarks(text, marks);
    std::string shown;
    std::string before;
    for (const MarkedCharacter& character : read.characters) {
        const TextStyle& style = read.StyleOf(character);
        std::string look;
        if (style.isColored) {
            look = TextOf(static_cast<unsigned>(PackColour(style.color)), "X8");
            // The packed colour has red in its lowest byte, so its hexadecimal text begins with
            // alpha. C78716FF arrives as FF1687C7, and reversing the pairs restores the order used
            // in the marks.
            look = look.substr(6, 2) + look.substr(4, 2) + look.substr(2, 2) + look.substr(0, 2);
        }
        if (style.size > 0) look += Format("*{0}", style.size);
        // Only the previous character counts, so equal neighbours share one pair of braces and a
        // return to the plain style shows as {}.
        if (look != before) shown += "{" + look + "}";
        before = look;
        if (style.picture.empty()) {
            AppendCodePoint(shown, character.code);
        } else {
            shown += "(" + style.picture + ")";
        }
    }
    return shown;
}

TEST(TextMarks, AreReadClosedAndNested) {
    // Each kind of mark closes on its own, so kinds may overlap: after 岛, the size ends before c
    // while red goes on.
    const struct {
        const char* text;
        const char* shown;
    } cases[] = {
        {"a<color=#C78716FF>b</color>c", "a{C78716FF}b{}c"},
        {"<COLOR=#ffba0080>a</Color>b", "{FFBA0080}a{}b"},
        {"<color=#fff600>a", "{FFF600FF}a"},
        {"<color=red>a<color=blue>b</color>c</color>d", "{FF0000FF}a{0000FFFF}b{FF0000FF}c{}d"},
        {"<size=30>岛<color=\"red\">b</size>c</color>", "{*30}岛{FF0000FF*30}b{FF0000FF}c"},
        {"<sprite name=icon_coin> 5 <sprite name=\"x\">", "(icon_coin) 5 (x)"},
        {"<color=red><sprite name=a>b</color>", "{FF0000FF}(a)b"},
        {"</color>a</size>", "a"},
        {"a\r\nb", "a\nb"},
        // unknown, unfinished or meaningless marks are shown as typed
        {"1 < 2 > 0 <b>x</b>", "1 < 2 > 0 <b>x</b>"},
        {"<color=#12>a<color=nocolour>b", "<color=#12>a<color=nocolour>b"},
        {"<color=#GGGGGG>a</color", "<color=#GGGGGG>a</color"},
        {"<size=>a<size=-1>b<size=nan>c<size=1e9>", "<size=>a<size=-1>b<size=nan>c<size=1e9>"},
        {"<sprite name=>", "<sprite name=>"},
        {"<a Sprite=x>x</a>", "<a Sprite=x>x</a>"},
        {"<", "<"},
    };
    for (const auto& c : cases) EXPECT_EQ(Shown(c.text), c.shown) << c.text;
}

TEST(TextMarks, KnowTheColoursOfThePalette) {
    const ContentFolder content;
    content.Add("style.json", R"({"colors": {"bad": "#ae4133", "link": "#2b6d92"}})");
    EXPECT_EQ(Shown("<color=bad>0</color>/2"), "{AE4133FF}0{}/2");
    EXPECT_EQ(Shown("[1#Egg]"), "{2B6D92FF}[Egg]");
}

TEST(TextMarks, InPlayersTextsCreateLinksButNoColours) {
    // Only the first bracket is a link: the others lack a number in front or never close.
    const std::string typed = "<color=red>hi</color> [-12#Sword LV.3]! [#x] [time#9] [5#";
    EXPECT_EQ(Shown(typed, TextMarks::None), typed);
    const std::string shown = Shown(typed, TextMarks::Links);
    EXPECT_TRUE(shown.starts_with("<color=red>hi</color> {")) << shown;
    EXPECT_TRUE(shown.ends_with("}[Sword LV.3]{}! [#x] [time#9] [5#")) << shown;

    const MarkedText read = ReadMarks(typed, TextMarks::Links);
    ASSERT_EQ(read.links.size(), 1u);
    EXPECT_EQ(read.links[0].name, "Sword LV.3");
    EXPECT_EQ(read.links[0].id, -12);
    // Marks that stay visible count as characters: 11 + 2 + 8 and a space put the link at 22. Its
    // 12 characters include the brackets but not the number, and the end is exclusive.
    EXPECT_EQ(read.links[0].begin, 22);
    EXPECT_EQ(read.links[0].end, 34);
}

TEST(TextMarks, InsideALinkEndWithTheLink) {
    // A colour opened inside the link still covers the closing bracket, then ends without a mark
    // of its own.
    EXPECT_THAT(Shown("[1#<color=red>a]b"), testing::EndsWith("{FF0000FF}a]{}b"));
    EXPECT_EQ(ReadMarks("[1#a[2#b]]", TextMarks::All).links.size(), 1u);
}

}  // namespace
