/*
 * Drives a drop-down list and a text field as a player would, with simulated presses and edit
 * keys, and checks text, focus, caret and reports. The fixtures build on WindowScene, so points
 * are measured from the middle of the window. Most text tests type a star or a letter at the end,
 * because the place where it lands reveals the caret or the selection. Callbacks append to a log,
 * which shows the order of reports as well as their content.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/input/simulate.h"
#include "engine/scene/frame.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/layout.h"
#include "engine/ui/scene_kit.h"
#include "engine/ui/text_input.h"

// WindowScene is a base class, so its canvas already exists when the fields of a derived fixture
// are built on it.
class TextControlsTest : public testing::Test, protected WindowScene {
protected:
    static Label& MakeLabel(std::string_view name, SceneObject& parent) {
        return MakeBox(name, &parent, {200, 30}).Object().Add<Label>();
    }
};

// The list is 90 high around y = -60, so it reaches from -15 to -105 and its second row of 30 lies
// at -60. The covering image is created later and spans -20 to -420, so the click at -60 selects a
// row only if the open list comes in front of it.
TEST_F(TextControlsTest, ADropDownOpensAListInFrontOfEverything) {
    SceneObject& box = MakeImage("box", top, {200, 30});
    auto& choice = box.Add<DropDown>();
    choice.caption = &MakeLabel("caption", box);
    SceneObject& list = MakeImage("list", box, {200, 90}, {0, -60});
    list.Add<AutoLayout>().SetKind(LayoutKind::Column);
    SceneObject& row = MakeImage("row", list, {200, 30});
    MakeLabel("text", row);
    choice.list = &list;
    choice.row = &row;
    list.SetActive(false), row.SetActive(false);
    MakeImage("covering", top, {400, 400}, {0, -220});
    std::vector<int> told;
    choice.changed.Add([&](int index) { told.push_back(index); });

    choice.SetOptions({"first", "second", "third"});
    EXPECT_EQ(choice.caption->Text(), "first");
    Click({0, 0});
    ASSERT_TRUE(choice.IsOpen());
    Click({0, -60});
    EXPECT_FALSE(choice.IsOpen());
    EXPECT_EQ(choice.caption->Text(), "second");
    choice.SetValue(2);
    // Both the click and SetValue report their index, but filling in the options does not, though
    // it shows the first one.
    EXPECT_EQ(told, (std::vector{1, 2}));
    Click({0, 0});
    Click({0, -200});
    EXPECT_FALSE(choice.IsOpen()) << "a press elsewhere closes it";
    EXPECT_EQ(choice.Value(), 2);
}

// A focusable field in the middle of the window, with its label and placeholder. The label shares
// the field's centre, so glyph coordinates can be used directly as points to click. The log holds
// "text; " for each change and "end text; " when editing ends.
class TextInputTest : public TextControlsTest {
protected:
    TextInputTest() {
        input.label = &MakeLabel("text", object);
        input.label->SetWraps(false);
        input.placeholder = &MakeLabel("placeholder", object);
        input.changed.Add([this](const std::string& text) { told += text + "; "; });
        input.ended.Add([this](const std::string& text) { told += "end " + text + "; "; });
    }
    /// Makes the field a box of several lines.
    void Grow() {
        // The label grows together with the field, so that the lines have room and clicks on them
        // still land inside the field.
        for (Rectangle* box : {object.GetRectangle(), input.label->Object().GetRectangle()}) box->SetSize({200, 200});
        input.label->SetWraps(true);
        input.label->SetAlign(TextAlign::UpperLeft);
    }
    /// Taps the left half of a character.
    void Tap(std::size_t character) {
        // A point a fifth of the way across is nearer to the left edge, so the caret goes before
        // the character. Line breaks have glyphs too, so the index counts them.
        const TextGlyph& glyph = input.label->Glyphs()[character];
        Click({Lerp(glyph.corners[0].x, glyph.corners[3].x, 0.2f), glyph.baseline});
    }
    // Gives the first mark's place within the label, or zero if there is none. With a selection
    // there may be several marks of the same name.
    Vec2 Caret() const {
        for (const SceneObject* child : input.label->Object().Children()) {
            if (child->Name() == "Caret") return child->LocalPosition().XY();
        }
        return {};
    }
    /// Counts the visible marks: the caret, or one for each line of the selection.
    long CountMarks() const {
        // Marks can be present but hidden, so it is not enough to count the children by name.
        return std::ranges::count_if(input.label->Object().Children(), [](const SceneObject* child) {
            return child->Name() == "Caret" && child->Get<Image>()->IsVisible();
        });
    }
    // The object must be declared before the input, which is added to it during initialization.
    SceneObject& object = MakeImage("field", top, {200, 30});
    TextInput& input = object.Add<TextInput>();
    std::string told;
};

// Typing replaces a selection. Without Shift, Left and Right collapse a selection to its near end
// instead of taking a step: with characters 2 to 4 of "hello" selected, Left gives "he*llo" and
// Right gives "hell*o".
TEST_F(TextInputTest, KeysMoveTheCaretAndSelect) {
    using enum EditKey;
    struct Stroke {
        EditKey key;
        bool withShift = false;
    };
    const std::pair<std::vector<Stroke>, const char*> cases[] = {
        {{{Home}}, "*hello"},
        {{{Home}, {Right, true}, {Right, true}}, "*llo"},
        {{{Left}, {Left, true}, {Left, true}, {Right}}, "hell*o"},
        {{{Left}, {Left, true}, {Left, true}, {Left}}, "he*llo"},
        {{{Left}, {Left, true}, {Left, true}, {Home}}, "*hello"},
        {{{Left, true}, {Left, true}, {Backspace}}, "hel*"},
        {{{Left}, {Home, true}, {Delete}}, "*o"},
        {{{Home}, {Right}, {End, true}}, "h*"},
        {{{SelectAll}}, "*"},
        {{{Up}}, "hello*"},
    };
    for (const auto& [strokes, expected] : cases) {
        input.SetText("");
        input.Focus();
        input.SetText("hello");
        for (const auto& [key, withShift] : strokes) input.Press(key, withShift);
        input.Type("*");
        EXPECT_EQ(input.Text(), expected);
    }
}

// Left goes to the beginning of a word and Right to the end of one, passing the blanks in between.
// Backspace removes the same stretch that Left would cross, but a line break or an emoji goes
// alone, and Chinese text is divided into words without blanks.
TEST_F(TextInputTest, ControlMovesAndDeletesByWords) {
    using enum EditKey;
    struct Stroke {
        EditKey key;
        bool withShift = false;
    };
    const std::tuple<const char*, std::vector<Stroke>, const char*> cases[] = {
        {"one two  ", {{Left}}, "one *two  "},
        {"one two", {{Left}, {Left}, {Left}}, "*one two"},
        {"one two", {{Left}, {Left}, {Right}}, "one* two"},
        {"one two", {{Left}, {Right}, {Right}}, "one two*"},
        {"one two", {{Left, true}}, "one *"},
        {"one two ", {{Backspace}}, "one *"},
        {"one two", {{SelectAll}, {Backspace}}, "*"},
        {"one two", {{Left}, {Left}, {Delete}, {Delete}}, "*"},
        {"你好世界", {{Backspace}}, "你好*"},
        {"one\n", {{Backspace}}, "one*"},
        {"one❤❤", {{Backspace}}, "one❤*"},
    };
    for (const auto& [text, strokes, expected] : cases) {
        input.SetText(text);
        input.Focus();
        // The third argument stands for the Control key.
        for (const auto& [key, withShift] : strokes) input.Press(key, withShift, true);
        input.Type("*");
        EXPECT_EQ(input.Text(), expected);
        // Leaving the field lets the next case begin a new edit with the caret at the end.
        input.EndEdit();
    }
}

// Replacing a selection is one step: "one two" becomes "one " and then "x", and two undos lead
// back. The third finds nothing left and changes nothing.
TEST_F(TextInputTest, UndoReturnsToTheTextBeforeEachChangeByThePlayer) {
    input.SetText("one two");
    input.Focus();
    input.Press(EditKey::Backspace, false, true);
    input.Press(EditKey::SelectAll);
    input.Type("x");
    input.Press(EditKey::Undo);
    EXPECT_EQ(input.Text(), "one ");
    input.Press(EditKey::Undo);
    input.Press(EditKey::Undo);
    EXPECT_EQ(input.Text(), "one two");
    input.Press(EditKey::Home);
    input.Press(EditKey::Delete);
    input.Press(EditKey::End);
    input.Press(EditKey::Undo);
    input.Type("*");
    EXPECT_EQ(input.Text(), "*one two") << "the caret returns to the change";
    input.SetText("");
    // Setting the text from code also drops the earlier steps.
    input.Press(EditKey::Undo);
    EXPECT_EQ(input.Text(), "") << "a sent message does not return";
}

// The twelve characters wrap into two lines, so with the empty line and the last one the box shows
// four.
TEST_F(TextInputTest, KeysFollowTheLinesOfABox) {
    Grow();
    const std::string first = "一二三四五六七八九十百千";  // wraps without a blank
    input.Focus();
    input.Type(first + "\n\nlast");
    const auto& glyphs = input.label->Glyphs();
    // Glyphs of one line share a baseline, so this counts the characters in the first line and
    // proves that the text wrapped.
    const auto length = std::ranges::count(glyphs, glyphs[0].baseline, &TextGlyph::baseline);
    ASSERT_LT(length, 12);
    input.Press(EditKey::Home);
    input.Type("*");
    EXPECT_TRUE(input.Text().ends_with("\n*last"));
    // Three steps reach the top line, and the fourth must leave the caret there.
    for (int i = 0; i < 4; ++i) input.Press(EditKey::Up);
    const float top = Caret().y;
    input.Press(EditKey::End);
    // The end of a wrapped line is the same place in the text as the start of the next line, so a
    // second End could easily slip down.
    input.Press(EditKey::End);
    EXPECT_EQ(Caret().y, top) << "the caret stays in its line";
    EXPECT_GT(Caret().x, 50);
    input.Press(EditKey::Home, true);
    EXPECT_EQ(CountMarks(), 1);
    input.Press(EditKey::Down);
    EXPECT_LT(Caret().y, top - 20);
    input.Press(EditKey::SelectAll);
    // The empty line gets a mark of its own.
    EXPECT_EQ(CountMarks(), 4);
    input.Press(EditKey::Up);
    input.Press(EditKey::End);
    input.Type("+");
    EXPECT_TRUE(input.Text().ends_with("\n+\n*last")) << input.Text();
}

TEST_F(TextInputTest, TheMouseSelects) {
    input.SetText("hello big world");
    const auto place = [&](std::size_t character) {
        return Vec2{input.label->Glyphs()[character].corners[0].x + 1, 0};
    };
    // The pointer goes too far and comes back, so the selection must shrink again to characters 1
    // to 5, "ello".
    Press(place(1)), Move(place(12)), Move(place(5)), Release(place(5));
    EXPECT_EQ(CountMarks(), 1);
    input.Type("i");
    EXPECT_EQ(input.Text(), "hi big world") << "a drag also focuses the field";

    Tap(4), Tap(4);
    input.Type("small");
    EXPECT_EQ(input.Text(), "hi small world");
    Tap(8), Tap(8), Tap(8);
    input.Press(EditKey::Delete);
    EXPECT_EQ(input.Text(), "hi  world")
        << "a double click behind a word selects it, and a third click keeps it selected";

    Tap(4);
    Simulated::PressKey(Key::LeftShift);
    RunFrame();
    // The selection stays fixed at character 4 while its other end follows the clicks to 8, so
    // "worl" is replaced.
    Tap(6), Tap(8);
    input.Type("ol");
    EXPECT_EQ(input.Text(), "hi  old") << "Shift extends the selection to the click";
}

TEST_F(TextInputTest, EnterClicksAButtonThatATapCouldHit) {
    SceneObject& send = MakeImage("send", top, {50, 50}, {300, 0});
    send.Add<Button>().clicked.Add([&] { told += "send; "; });
    input.confirms = send.Get<Button>();
    input.Focus();
    input.Type("hi");
    input.Press(EditKey::Enter);
    // Editing ends before the button is clicked, so its handler finds the final text. The exchange
    // also empties the log for the second half.
    EXPECT_EQ(std::exchange(told, ""), "hi; end hi; send; ");
    // Created later, this image lies over the button and would catch a tap, so Enter now only ends
    // the edit.
    MakeImage("covering", top, {100, 100}, {300, 0});
    input.Focus();
    input.Press(EditKey::Enter);
    EXPECT_EQ(told, "end hi; ");
}

// The fourth field is hidden under an image of the same size, so Tab goes from the third back to
// the first.
TEST_F(TextInputTest, TabGoesRoundTheFieldsInSight) {
    TextInput& second = MakeImage("second", top, {200, 30}, {0, 50}).Add<TextInput>();
    TextInput& third = MakeImage("third", top, {200, 30}, {0, 100}).Add<TextInput>();
    MakeImage("covered", top, {200, 30}, {0, 150}).Add<TextInput>();
    MakeImage("covering", top, {200, 30}, {0, 150});
    input.Focus();
    for (const auto& [withShift, next] :
         {std::pair(false, &second), {false, &third}, {false, &input}, {true, &third}, {true, &second}}) {
        // The focus moves at each step, so the key must go to whichever field holds it now.
        TextInput::Focused()->Press(EditKey::Tab, withShift);
        EXPECT_EQ(TextInput::Focused(), next);
    }
}

// Keys work on whole characters, though é and 中 take several bytes. The second Delete is at the
// end of the text and reports nothing. With a limit of 3, "\ncdef" loses its line break and adds
// only the c.
TEST_F(TextInputTest, AcceptsTypingWhileFocused) {
    EXPECT_EQ(TextInput::Focused(), nullptr);
    Click({0, 0});
    ASSERT_EQ(TextInput::Focused(), &input);
    input.Type("aé中");
    EXPECT_FALSE(input.placeholder->IsVisible());
    input.Press(EditKey::Left);
    input.Press(EditKey::Backspace);
    input.Type("b");
    input.Press(EditKey::Delete);
    input.Press(EditKey::Delete);
    input.SetCharacterLimit(3);
    input.Type("\ncdef");
    input.Press(EditKey::Enter);
    EXPECT_EQ(told, "aé中; a中; ab中; ab; abc; end abc; ");
    EXPECT_EQ(input.label->Text(), "abc");
    EXPECT_EQ(TextInput::Focused(), nullptr);
}

// The index counts characters, not bytes, and the text is the one built so far. Returning 0 drops
// x, so y is asked about at the same index 2 and enters as z. Text set from code is not filtered.
TEST_F(TextInputTest, TheFilterGetsEachCharacterWithItsPosition) {
    std::string asked;
    input.filter = [&](const std::string& text, int index, char32_t character) -> char32_t {
        asked += text + std::to_string(index) + ' ';
        return character == U'x' ? 0 : character == U'y' ? U'z' : character;
    };
    input.SetText("中");
    input.Focus();
    input.Type("axy");
    EXPECT_EQ(input.Text(), "中az");
    EXPECT_EQ(asked, "中1 中a2 中a2 ");
}

TEST_F(TextInputTest, APressElsewhereEndsEditingBeforeTheClick) {
    SceneObject& send = MakeImage("send", top, {50, 50}, {300, 0});
    send.Add<Button>().clicked.Add([&] { told += "send " + input.Text(); });
    input.Focus();
    input.Type("hi");
    // Pressing alone must end the edit, because the button reacts only on release.
    Press({300, 0});
    EXPECT_EQ(told, "hi; end hi; ");
    Release({300, 0});
    EXPECT_EQ(told, "hi; end hi; send hi");
}

TEST_F(TextInputTest, ATapPutsTheCaretBesideTheNearestCharacter) {
    input.SetText("hallo world");
    Tap(1);
    input.Press(EditKey::Delete);
    input.Type("e");
    EXPECT_EQ(input.Text(), "hello world");
    // This point is inside the field, whose right edge is at 100, but behind the text, so the
    // caret goes to the end.
    Click({99, 0});
    input.Type("!");
    EXPECT_EQ(input.Text(), "hello world!");

    // a long text is first shown from its beginning, where the finger hits it
    input.SetText("The quick brown fox jumps over the lazy dog");
    input.EndEdit();
    const std::string shown = input.label->Text();
    Tap(4);
    // The label holds just the part that fits. If the tap scrolled it, the caret would land beside
    // another character than the one touched.
    EXPECT_EQ(input.label->Text(), shown);
    input.Type("very ");
    EXPECT_EQ(input.Text(), "The very quick brown fox jumps over the lazy dog");

    Grow();
    input.SetText("first\nsecond");
    Tap(6);
    input.Type("the ");
    Click({99, input.label->Glyphs()[0].baseline});
    input.Type(" line");
    EXPECT_EQ(input.Text(), "first line\nthe second");
}

TEST_F(TextInputTest, EnterBreaksTheLineOnlyInABoxOfSeveralLines) {
    Grow();
    input.Focus();
    const float top = Caret().y;
    input.Type("first");
    const float line = Caret().y;
    EXPECT_NEAR(line, top, 2) << "the caret does not jump with the first letter";
    input.Press(EditKey::Enter);
    EXPECT_LT(Caret().y, line - 20);
    const Vec2 below = Caret();
    input.Type("s");
    EXPECT_NEAR(Caret().y, below.y, 1);
    // The first Backspace removes the letter and the second the line break, which joins the lines
    // again.
    input.Press(EditKey::Backspace);
    input.Press(EditKey::Backspace);
    EXPECT_EQ(input.Text(), "first");
    EXPECT_EQ(TextInput::Focused(), &input);
}

// Blanks at the end of a line must count towards the caret's place, or it would seem stuck while
// the player types them.
TEST_F(TextInputTest, TheCaretFollowsEachBlank) {
    input.Focus();
    input.Type("a");
    for (int i = 0; i < 3; ++i) {
        const float before = Caret().x;
        input.Type(" ");
        EXPECT_GT(Caret().x, before);
    }
}

TEST_F(TextInputTest, TheFieldFillsUpAgainWhenTheEndIsDeleted) {
    input.Focus();
    input.Type(std::string(60, 'a'));
    for (int i = 0; i < 50; ++i) input.Press(EditKey::Backspace);
    // With ten characters left, everything fits, so the label must not stay scrolled to where the
    // end used to be.
    EXPECT_EQ(input.label->Text(), std::string(10, 'a'));
}

TEST_F(TextInputTest, BackspaceDeletesNothingOutOfSight) {
    input.Focus();
    input.Type(std::string(40, 'a') + "xyz" + std::string(40, 'b'));
    // The caret now stands right behind "xyz", the characters that Backspace would delete next, so
    // they must be in view.
    for (int i = 0; i < 40; ++i) input.Press(EditKey::Left);
    EXPECT_NE(input.label->Text().find("xyz"), std::string::npos) << input.label->Text();
}

// The heart is followed by a variation selector, a second code point that asks for the coloured
// form. Left must cross both, and Backspace must remove both.
TEST_F(TextInputTest, KeysTreatAColouredEmojiAsOneCharacter) {
    input.Focus();
    input.Type("a❤️");
    input.Press(EditKey::Left);
    input.Type("b");
    EXPECT_EQ(input.Text(), "ab❤️");
    input.Press(EditKey::Right);
    input.Press(EditKey::Backspace);
    EXPECT_EQ(input.Text(), "ab");
}
