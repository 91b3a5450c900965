/*
 * Checks the layout of labels: measured sizes, line breaks, automatic sizes, markup, links and
 * characters from other fonts. The fixture puts a label of font size 20 into a box of 200 by 100
 * units. Tests change the text or the box and then read the glyphs or build the geometry, with no
 * frame being run in between. The Chinese character used throughout is as wide as the font size,
 * so the expected widths can be worked out by hand.
 */
#include "engine/text/label.h"

#include <gmock/gmock.h>

#include <set>

#include "engine/base/files.h"
#include "engine/draw/geometry.h"
#include "engine/scene/object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rectangle.h"

using testing::ElementsAre;

namespace {

/// A label on a hidden canvas.
struct LabelTest : testing::Test {
    LabelTest() {
        Folders::content = SOURCE_DIR "/content";
        window.Add<Rectangle>();
        window.Add<Canvas>();
        // The canvas is inactive before any label is made, so all layouts here have to work
        // without an active object.
        window.SetActive(false);
        Label& made = Make();
        label = &made;
    }
    Label& Make() {
        SceneObject& object = SceneObject::Create("text", &window);
        object.Add<Rectangle>().SetSize({200, 100});
        Label& made = object.Add<Label>();
        made.SetFontSize(20);
        return made;
    }
    /// Returns the drawn lines from top to bottom, with a '*' for each character that is not ASCII.
    std::vector<std::string> Lines() const {
        std::vector<std::string> lines;
        float baseline = 0;
        for (const TextGlyph& glyph : label->Glyphs()) {
            // Line breaks are glyphs too. They are skipped, so an empty line does not appear in
            // the result.
            if (glyph.character == '\n') continue;
            // Glyphs of one line share the same baseline, so a different value starts a new line.
            // The check for an empty list is needed for the first glyph, whose baseline might
            // equal the initial 0.
            if (lines.empty() || glyph.baseline != baseline) lines.emplace_back();
            baseline = glyph.baseline;
            AppendTo(lines.back(), glyph.character);
        }
        return lines;
    }
    static void AppendTo(std::string& line, char32_t character);
    int Quads() const {
        Geometry geometry;
        label->Build(geometry, {});
        // A quad has four vertices.
        return static_cast<int>(geometry.vertices.size() / 4);
    }

    SceneObject& window = SceneObject::Create("window");
    Label* label;
};

void LabelTest::AppendTo(std::string& line, char32_t character) {
    line += character < 128 ? std::string(1, static_cast<char>(character)) : "*";
}

TEST_F(LabelTest, MeasuresAsItDraws) {
    EXPECT_EQ(label->PreferredWidth(), 0);
    label->SetText("岛岛岛岛");
    EXPECT_FLOAT_EQ(label->PreferredWidth(), 80);
    const float line = label->PreferredHeight();
    EXPECT_GT(line, 20);
    EXPECT_LT(line, 32);
    EXPECT_FLOAT_EQ(label->PreferredHeight(80), line);
    // Two characters of 20 fit into 50, which makes two lines. A width of 1 holds none, but a line
    // still takes one, which makes four.
    EXPECT_FLOAT_EQ(label->PreferredHeight(50), 2 * line);
    EXPECT_FLOAT_EQ(label->PreferredHeight(1), 4 * line);
    label->SetWraps(false);
    EXPECT_FLOAT_EQ(label->PreferredHeight(50), line);
    // One character of 40 and one of 20 make 60. The colour tag is left open and must not count as
    // text.
    label->SetText("<size=40>岛</size><color=red>岛");
    EXPECT_FLOAT_EQ(label->PreferredWidth(), 60);

    // A box of exactly the preferred width holds the text on one line.
    label->SetWraps(true);
    label->SetText("Merge 3 eggs, 岛屿!");
    label->Object().GetRectangle()->SetWidth(label->PreferredWidth());
    EXPECT_EQ(Lines().size(), 1u);
}

TEST_F(LabelTest, BreaksLinesWhereReadersExpectIt) {
    // Five characters of 20 fit. In the first text the comma would be the sixth, so the character
    // before it moves to the second line as well.
    label->Object().GetRectangle()->SetWidth(100);
    label->SetText("岛岛岛岛岛，岛");  // a comma must not begin a line
    EXPECT_THAT(Lines(), ElementsAre("****", "***"));
    label->SetText("three little eggs");
    // The space at the break stays at the end of the first line.
    EXPECT_THAT(Lines(), ElementsAre("three ", "little eggs"));
    label->SetText("a\n\nsupercalifragilistic");
    // A word that is longer than a line is split between characters. The empty line is missing
    // because Lines skips line breaks.
    EXPECT_THAT(Lines(), ElementsAre("a", "supercalif", "ragilistic"));
}

TEST_F(LabelTest, TakesTheLargestSizeThatFits) {
    label->SetText("岛岛岛岛岛岛岛岛");
    label->SetAutoSize(10, 60);
    // the largest size at which two lines fit into the height
    EXPECT_FLOAT_EQ(label->ShownSize(), 35.5f);
    label->Object().GetRectangle()->SetSize({200, 30});
    // Two lines at 35.5 filled a height of 100, so a line is about 1.4 times the font size. A
    // height of 30 then allows about 21, where all eight characters fit side by side in 200.
    EXPECT_NEAR(label->ShownSize(), 21, 1);
    label->Object().GetRectangle()->SetSize({20, 10});
    // Even the smallest size is too large for this box, and it is used all the same.
    EXPECT_FLOAT_EQ(label->ShownSize(), 10);
}

TEST_F(LabelTest, MakesItsBoxFitTheText) {
    label->SetFits(true, true);
    label->SetText("岛岛");
    EXPECT_FLOAT_EQ(label->Object().GetRectangle()->Width(), 40);
    label->SetText("岛岛岛");
    EXPECT_FLOAT_EQ(label->Object().GetRectangle()->Width(), 60);
    label->SetFits(false, false);
    label->SetText("岛");
    // Without fitting, the box keeps its last width and does not shrink to 20.
    EXPECT_FLOAT_EQ(label->Object().GetRectangle()->Width(), 60);
}

TEST_F(LabelTest, TypesCharactersWithoutTheirMarkup) {
    label->SetText("a<color=red>bc</color> d");
    // The letters a, b, c and d and the space count; the tags do not.
    EXPECT_EQ(label->CharacterCount(), 5);
    EXPECT_EQ(Quads(), 4);  // the space needs no quad
    label->SetVisibleCount(2);
    EXPECT_EQ(Quads(), 2);
    const float place = label->Glyphs()[0].corners[0].x;
    // A negative count shows all characters.
    label->SetVisibleCount(-1);
    EXPECT_EQ(label->Glyphs()[0].corners[0].x, place);  // showing more characters does not move the first one
    EXPECT_EQ(Quads(), 4);
}

TEST_F(LabelTest, KeepsMovedCharactersUntilTheNextLayout) {
    label->SetText("ab");
    auto glyphs = label->Glyphs();
    const float before = glyphs[0].corners[0].y;
    for (Vec2& corner : glyphs[0].corners) corner.y += 5;
    label->SetGlyphs(glyphs);
    EXPECT_FLOAT_EQ(label->Glyphs()[0].corners[0].y, before + 5);
    // Lays the text out anew, which discards the corners set above.
    label->Rebuild();
    EXPECT_FLOAT_EQ(label->Glyphs()[0].corners[0].y, before);
}

TEST_F(LabelTest, IsCentredOnItsObjectOutsideOfACanvas) {
    SceneObject& object = SceneObject::Create("tip");
    Label& tip = object.Add<Label>();
    tip.SetFontSize(50);
    tip.SetText("岛岛");
    const Rect box = tip.LocalBounds();
    EXPECT_FLOAT_EQ(box.width, 1);  // 100 units of a canvas are one world unit
    EXPECT_FLOAT_EQ(box.x, -0.5f);
}

TEST_F(LabelTest, TakesMissingCharactersFromOtherFonts) {
    label->SetText("花😀👍🏽ქ");  // the second emoji has a modifier for the skin colour
    Geometry shown;
    label->Build(shown, {});
    // The text has five code points but four quads, because the modifier is drawn together with
    // the emoji before it.
    ASSERT_EQ(shown.vertices.size(), 4 * 4u);
    // Looks at the first vertex of a character's quad. Emoji are expected to use another shade
    // than letters.
    const auto shade = [&](int character) { return shown.vertices[4 * character].shade; };
    EXPECT_THAT((std::vector{shade(0), shade(1), shade(2), shade(3)}),
                ElementsAre(Shade::Glyph, Shade::Normal, Shade::Normal, Shade::Glyph));
    label->SetText("😀");
    EXPECT_NEAR(label->PreferredWidth(), 25, 1);
    label->SetText("\U0010FFFD");
    EXPECT_EQ(Quads(), 1) << "an empty box stands for what nobody has";
}

TEST_F(LabelTest, ReportsThePressedLink) {
    std::vector<std::string> pressed;
    label->SetMarks(TextMarks::Links);
    label->SetText("ab [-12#Sword] cd");
    // without a handler for links, the label ignores touches
    EXPECT_EQ(label->PointerUses(), TakesNothing);
    label->linkPressed.Add([&](const std::string& name, int id) { pressed.push_back(name + std::to_string(id)); });
    EXPECT_EQ(label->PointerUses(), TakesClick);
    const auto click = [&](std::size_t character) {
        const TextGlyph& glyph = label->Glyphs()[character];
        // Corners 0 and 2 lie opposite each other, so their mean is the middle of the glyph.
        const Vec2 middle = (glyph.corners[0] + glyph.corners[2]) / 2;
        PointerEvent event;  // without a camera, screen points are world positions
        event.screenPoint = label->Object().ToWorld(middle).XY();
        label->PointerClick(event);
    };
    click(0);
    // Character 5 lies inside the link and character 0 before it, so just one press is reported,
    // with the name and the negative number taken from the markup.
    click(5);
    EXPECT_THAT(pressed, ElementsAre("Sword-12"));
}

TEST_F(LabelTest, LaysOutOnlyTheStartOfAnEndlessText) {
    std::string links;
    while (links.size() < 300'000) links += "[1#sword]";
    for (const std::string& text : {std::string(300'000, 'x'), links}) {
        label->SetText(text);
        // The layout stops early, for plain characters as well as for links, while the label still
        // returns the complete text.
        EXPECT_THAT(label->Glyphs().size(), testing::AllOf(testing::Gt(5'000u), testing::Lt(10'010u)));
        // Compared inside EXPECT_TRUE, so that a failure does not print both long texts.
        EXPECT_TRUE(label->Text() == text);
    }
}

}  // namespace
