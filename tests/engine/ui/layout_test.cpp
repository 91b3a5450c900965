/*
 * Checks where an automatic layout puts its children and how it fits its own size to them. The
 * tests change rectangles, texts or the tree and then simply read areas or sizes, without running
 * frames: reading brings the layout up to date. Letters supplies text sizes that can be calculated
 * by hand and counts its measurements, which shows how seldom the layout runs.
 */
#include "engine/ui/layout.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/scene_kit.h"

/// Stands in for a text in which each letter is 10 x 20 large. Counts how often its width is measured.
class Letters : public Component, public SizedContent {
public:
    // Must announce the change, as the layout doesn't notice a plain assignment to the field.
    void SetCount(int count) {
        letters = count;
        Object().GetRectangle()->ContentChanged();
    }
    // Const like the method it overrides, so the counter has to be mutable.
    float PreferredWidth() const override { return ++measured, 10.0f * static_cast<float>(letters); }
    // A line that is only partly filled counts in full: 20 letters at a width of 150 need two
    // lines, thus 40.
    float PreferredHeight(float width) const override {
        return 20 * std::ceil(10.0f * static_cast<float>(letters) / width);
    }
    bool FitsWidth() const override { return fits; }
    bool FitsHeight() const override { return fits; }

    int letters = 1;
    bool fits = false;
    mutable int measured = 0;

    BOOST_DESCRIBE_CLASS(Letters, (Component), (letters, fits), (), ())
};
template class RegisterClass<Letters>;

namespace {
/// Returns the area of a child, measured to the right and down from its parent's top left corner.
Rect AreaOf(const Rectangle& child) {
    // Positions grow upwards here, while the result counts down from the top. In a parent that
    // reaches up to y = 50, a child 10 high with its lower edge at 40 gets 50 - 40 - 10 = 0.
    const Rect parent = child.Object().Parent()->GetRectangle()->Local(), own = child.Local();
    const Vec2 corner = child.Object().LocalPosition().XY() + own.Min();
    return {corner.x - parent.x, parent.Max().y - corner.y - own.height, own.width, own.height};
}
void PrintAreas(const Rect& r, std::ostream* out) {
    *out << '[' << r.x << ", " << r.y << ", " << r.width << " x " << r.height << ']';
}
}  // namespace
// Stands outside the unnamed namespace so that googletest finds it through the namespace of Rect.
static void PrintTo(const Rect& r, std::ostream* out) {
    PrintAreas(r, out);
}

// The order of the members is also the order of the children, so a, b and c follow each other in
// the layout.
class AutoLayoutTest : public testing::Test {
protected:
    Rectangle& panel = MakeBox("panel", nullptr, {200, 100});
    AutoLayout& layout = panel.Object().Add<AutoLayout>();
    Rectangle& a = MakeBox("a", &panel.Object(), {30, 10});
    Rectangle& b = MakeBox("b", &panel.Object(), {50, 20});
    Rectangle& c = MakeBox("c", &panel.Object(), {20, 40});
};

TEST_F(AutoLayoutTest, PutsChildrenInRowsColumnsAndGrids) {
    layout.SetPadding({.left = 5, .right = 15, .top = 1, .bottom = 2});
    layout.SetSpacing({10, 4});
    EXPECT_EQ(AreaOf(a), Rect(5, 1, 30, 10));
    // The left padding, the first child and the spacing add up: 5 + 30 + 10 = 45.
    EXPECT_EQ(AreaOf(b), Rect(45, 1, 50, 20));
    EXPECT_EQ(AreaOf(c), Rect(105, 1, 20, 40));
    layout.SetAlignment({1, 0});
    // Aligned to the lower right, the row ends at 200 - 15 = 185 and 100 - 2 = 98, so c begins at
    // 165 and 58. The whole row is 120 wide, which puts a at 65.
    EXPECT_EQ(AreaOf(c), Rect(165, 58, 20, 40));
    EXPECT_EQ(AreaOf(a), Rect(65, 88, 30, 10));
    layout.SetKind(LayoutKind::Column);
    // The column is 10 + 20 + 40 high with two gaps of 4, so it begins at 98 - 78 = 20.
    EXPECT_EQ(AreaOf(a), Rect(155, 20, 30, 10));
    EXPECT_EQ(AreaOf(c), Rect(165, 58, 20, 40));
    layout.SetAlignment({0, 1});
    layout.SetKind(LayoutKind::Grid);
    // The padding leaves 180, exactly 85 + 10 + 85. The third cell starts a new row at 1 + 25 + 4
    // = 30.
    layout.SetCellSize({85, 25});  // two cells fit exactly side by side
    EXPECT_EQ(AreaOf(b), Rect(100, 1, 85, 25));
    EXPECT_EQ(AreaOf(c), Rect(5, 30, 85, 25));
}

TEST_F(AutoLayoutTest, FollowsChangesOfTheTree) {
    EXPECT_EQ(AreaOf(c).x, 80);
    b.Object().SetActive(false);
    EXPECT_EQ(AreaOf(c).x, 30);
    b.Object().SetActive(true);
    a.SetOutOfLayout(true);
    EXPECT_EQ(AreaOf(c).x, 50);
    c.Object().SetFirstSibling();
    EXPECT_EQ(AreaOf(b).x, 20);
    c.Object().SetParent(nullptr, Keep::World);
    EXPECT_EQ(AreaOf(b).x, 0);
    // The layout places the rectangle's edge, so moving the pivot doesn't shift the area.
    b.SetPivot({1, 0});
    EXPECT_EQ(AreaOf(b).x, 0);
    EXPECT_EQ(AreaOf(*a.Object().Clone().GetRectangle()).x, AreaOf(a).x)
        << "the copy ignores the layout, like its original";
}

TEST_F(AutoLayoutTest, SharesTheSpaceEquallyAmongItsChildren) {
    layout.SetSpacing({10, 0});
    layout.SetChildSizes(ChildSize::Fill, ChildSize::Fill);
    // Two gaps of 10 leave 180 for three children, thus 60 for each, whatever their own widths.
    // With a width of 320, each gets 100.
    EXPECT_EQ(AreaOf(a), Rect(0, 0, 60, 100));
    EXPECT_EQ(AreaOf(c), Rect(140, 0, 60, 100));
    panel.SetWidth(320);
    EXPECT_EQ(AreaOf(c), Rect(220, 0, 100, 100));
}

TEST(AutoLayout, FitsItsContentImmediatelyEvenWhenHidden) {
    Rectangle& window = MakeBox("window", nullptr, {1000, 1000});
    Rectangle& list = MakeBox("list", &window.Object(), {200, 0});
    auto& column = list.Object().Add<AutoLayout>();
    column.SetKind(LayoutKind::Column);
    column.SetFits(false, true);
    // Hidden before the bubbles exist, so all the sizes below are worked out while nothing is
    // visible.
    window.Object().SetActive(false);

    // A list of chat bubbles. Each bubble is as wide as its text and padding, and the list is as high as all bubbles
    // together.
    Letters* texts[2];
    for (auto*& text : texts) {
        Rectangle& bubble = MakeBox("bubble", &list.Object(), {});
        auto& around = bubble.Object().Add<AutoLayout>();
        around.SetPadding({5, 5, 5, 5});
        around.SetFits(true, true);
        Rectangle& line = MakeBox("text", &bubble.Object(), {});
        text = &line.Object().Add<Letters>();
        // Has to come before SetCount, which is what tells the layouts about it.
        text->fits = true;
        text->SetCount(3);
    }
    // Three letters are 30 x 20, with padding 40 x 30, and two such bubbles are 60 high.
    EXPECT_EQ(list.Height(), 60);
    const Rectangle& second = *texts[1]->Object().Parent()->GetRectangle();
    texts[1]->SetCount(8);
    EXPECT_EQ(second.Width(), 90);
    column.SetChildSizes(ChildSize::Fill, ChildSize::Content);
    // The column's filling wins over the bubble's wish to fit its text, which would give 80 + 10 =
    // 90.
    EXPECT_EQ(second.Width(), 200);
    texts[0]->Object().Parent()->SetActive(false);
    EXPECT_EQ(list.Height(), 30);
    EXPECT_EQ(AreaOf(second).y, 0);
}

TEST(AutoLayout, HeightFollowsFromTheWidthOfTheTexts) {
    Rectangle& panel = MakeBox("panel", nullptr, {100, 0});
    auto& layout = panel.Object().Add<AutoLayout>();
    layout.SetKind(LayoutKind::Column);
    layout.SetChildSizes(ChildSize::Fill, ChildSize::Content);
    layout.SetFits(false, true);
    MakeBox("text", &panel.Object(), {}).Object().Add<Letters>().SetCount(20);
    // The 20 letters are 200 wide, so a width of 100 makes two lines, 50 makes four and 200
    // exactly one.
    EXPECT_EQ(panel.Height(), 40);
    panel.SetWidth(50);
    EXPECT_EQ(panel.Height(), 80);
    panel.SetWidth(200);
    EXPECT_EQ(panel.Height(), 20);
}

TEST(AutoLayout, RunsOnlyAfterChangesThatAffectIt) {
    Rectangle& panel = MakeBox("panel", nullptr, {});
    auto& layout = panel.Object().Add<AutoLayout>();
    layout.SetFits(true, true);
    Rectangle& child = MakeBox("child", &panel.Object(), {});
    auto& text = child.Object().Add<Letters>();
    text.fits = true;
    // The count was already 1, but the call also announces that the text now fits its width.
    text.SetCount(1);
    auto& image = MakeBox("image", &panel.Object(), {20, 20}).Object().Add<Image>();
    EXPECT_EQ(panel.Width(), 30);

    // Nothing from here to SettleAll changes a size that the layout uses, so the text must not be
    // measured again.
    text.measured = 0;
    child.Object().SetLocalPosition({3, 4});
    child.Object().SetLocalScale({2, 2, 1});
    panel.Object().SetLocalAngles({0, 0, 30});
    image.SetColor({1, 0, 0, 0.5f});
    Rectangle::SettleAll();
    EXPECT_EQ(text.measured, 0);
    EXPECT_EQ(child.Object().LocalPosition(), Vec3(3, 4)) << "until the next layout it stays where it was put";

    // The changes only mark the layout as outdated. Reading the width then measures once, with the
    // last count: 99 letters make 990, next to an image of 20.
    for (int i = 0; i < 100; ++i) text.SetCount(i);
    EXPECT_EQ(text.measured, 0);
    EXPECT_EQ(panel.Width(), 20 + 990);
    EXPECT_EQ(text.measured, 1);
}
