/*
 * Checks a list that keeps row objects only for the visible part of its content and uses them
 * again while it scrolls. Make builds the view, connects counters to the events for creating and
 * filling rows, and stores the list for the helpers. The tests then set the number of rows, scroll
 * or jump, and compare the shown indices, the areas of the rows and the counters. Rows are 100 by
 * 50 and the view is 400 by 300, from which the expected positions are worked out.
 */
#include <gmock/gmock.h>

#include "engine/base/format.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/scroll_view.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/window_kit.h"

using testing::ElementsAre;

namespace {

/// A list with rows of 100 by 50 in a view of 400 by 300.
class Lists : public testing::Test {
protected:
    // Settings must be empty or start with a comma, as they follow the item entry directly. A test
    // may call this more than once: list then refers to the newest list, while created and filled
    // go on counting for all of them.
    QelWrapContent& Make(std::string_view settings) {
        SceneObject& view = kit.Place(Format(
            R"({"size": [400, 300], "ScrollView": {"content": "content"}, "QelWrapContent": {"item": "Row"{0}},
                "children": [{"name": "content", "dock": "fill", "children": [
                    {"name": "Row", "dock": "top left", "pivot": "center", "at": [50, -25], "size": [100, 50], "QelWrapContentItem": {}}]}]})",
            settings));
        QelWrapContent& made = *view.Get<QelWrapContent>();
        made.Event_OnCreateWrapContentItem.Add([this](SceneObject&) { ++created; });
        made.Event_OnRefreshWrapContentItem.Add([this](SceneObject&, int index) { filled.push_back(index); });
        list = &made;
        return made;
    }
    void ScrollTo(Vec2 offset) {
        list->ScrollRect()->SetContentPosition(offset);
        // The list reacts to the new position in a frame, so rows read without one would be the
        // old ones.
        RunFrame();
    }
    // Keeps the order of the list's own rows, and the tests rely on it: front is the lowest index
    // and back the highest.
    std::vector<int> Shown() const {
        std::vector<int> indices;
        for (const QelWrapContentItem* row : list->ItemList()) indices.push_back(row->Index());
        return indices;
    }
    /// Returns a row's area in the view, measured from the view's bottom-left corner.
    Rect Box(int index) const {
        // BoxIn measures from the middle of the view, so half of 400 and half of 300 are added.
        // The row must currently exist, and the view must have its first size for the result to
        // hold.
        const Rect box = list->GetItem(index)->Object().GetRectangle()->BoxIn(list->Object());
        return {box.x + 200, box.y + 150, box.width, box.height};
    }

    WindowKit kit;
    Ref<QelWrapContent> list;
    int created = 0;
    // Indices in the order in which rows were filled. Tests take them out with std::exchange,
    // which leaves the vector empty for the next step.
    std::vector<int> filled;
};

struct Way {
    const char* direction;
    Rect first;  ///< area of row 500 in the view after a jump to this row
    std::size_t rows;
};
class ListsOfAllWays : public Lists, public testing::WithParamInterface<Way> {};

}  // namespace

TEST_P(ListsOfAllWays, CreateOnlyVisibleRows) {
    Make(Format(R"(, "direction": "{0}", "spacing": [10, 10])", GetParam().direction));
    list->RefreshWrapContent(1000, true);
    EXPECT_EQ(Shown().front(), 0);
    // Sideways a row needs 100 + 10, so four rows start within 400. Upwards or downwards it needs
    // 60, and the sixth starts at 5 * 60 = 300: a row that just touches the edge counts as
    // visible.
    EXPECT_EQ(Shown().size(), GetParam().rows);
    list->MoveToTargetPosition(500, true);
    EXPECT_EQ(Box(500), GetParam().first);
    EXPECT_EQ(list->GetItem(500)->Object().Name(), "Row_500");
    list->MoveTargetToCenter(700);
    const Vec2 middle = Box(700).Center();
    // Only the direction of scrolling can be centred. Horizontal lists meet the first condition,
    // vertical ones the second.
    EXPECT_TRUE(middle.x == 200 || middle.y == 150) << middle.x << " " << middle.y;
    list->MoveToTargetPosition(999, true);
    EXPECT_EQ(Shown().back(), 999);
    // After jumps across 1000 rows, at most one object more than the visible rows may have been
    // made. This shows that jumps reuse rows too.
    EXPECT_LE(created, static_cast<int>(GetParam().rows) + 1);

    list->MoveToTargetPosition(500, true);
    const Vec2 offset = list->ContentOffset();
    // The last valid index is 999. A jump beyond it returns the present offset and moves nothing.
    EXPECT_EQ(list->MoveToTargetPosition(1000, true), offset) << "there is no such row";
    EXPECT_EQ(list->ContentOffset(), offset);
}

// The areas follow from the side where a list begins: RightToLeft puts row 500 at 400 - 100 = 300,
// BottomToTop at height 0. The direction also becomes the name of the test.
INSTANTIATE_TEST_SUITE_P(Ways, ListsOfAllWays,
                         testing::Values(Way{"LeftToRight", {0, 250, 100, 50}, 4},
                                         Way{"RightToLeft", {300, 250, 100, 50}, 4},
                                         Way{"BottomToTop", {0, 0, 100, 50}, 6},
                                         Way{"TopToBottom", {0, 250, 100, 50}, 6}),
                         [](const auto& way) { return way.param.direction; });

TEST_F(Lists, FillRowsAsTheyScrollIn) {
    Make(R"(, "direction": "TopToBottom", "forceRefresh": false)");
    int scrolls = 0;
    list->Event_OnScrolling.Add([&] { ++scrolls; });
    list->RefreshWrapContent(100, false);
    // Six rows fill the height of 300, and row 6 touches its lower edge, which makes seven.
    EXPECT_THAT(std::exchange(filled, {}), ElementsAre(0, 1, 2, 3, 4, 5, 6));
    ScrollTo({0, 75});
    // At 75 the view covers 75 to 375. Row 0 ends at 50 and leaves, row 7 starts at 350 and
    // enters. Without forceRefresh only the newcomer is filled.
    EXPECT_THAT(std::exchange(filled, {}), ElementsAre(7));
    EXPECT_THAT(Shown(), ElementsAre(1, 2, 3, 4, 5, 6, 7));
    ScrollTo({0, 75.005f});
    EXPECT_EQ(scrolls, 1) << "nobody sees so little";
    list->RefreshWrapContent(100, false);
    EXPECT_EQ(std::exchange(filled, {}).size(), 7u) << "setting the count must fill all rows again";
    // The steps of 23 do not match the row height, so rows enter and leave at changing offsets.
    // The last offset is 199 * 23 = 4577, still short of the end at 5000 - 300 = 4700.
    for (int step = 0; step < 200; ++step) ScrollTo({0, static_cast<float>(step * 23)});
    EXPECT_LE(created, 8);
    list->RefreshWrapContent(0, false);
    EXPECT_THAT(Shown(), ElementsAre());
    // Rows that are no longer needed stay as hidden children, ready for later use.
    for (const SceneObject* row : list->Content()->Object().Children()) EXPECT_FALSE(row->IsActive());
    EXPECT_EQ(list->ContentOffset(), Vec2());
}

TEST_F(Lists, GridsFillRowByRow) {
    Make(R"(, "direction": "LeftToRight", "row": 2, "spacing": [10, 20], "padding": [15, 5, 8, 0])");
    list->RefreshWrapContent(5, true);
    // Five items in two rows need three columns, the last one half empty. The final 20 is the
    // padding on the left and right, 15 + 5.
    EXPECT_FLOAT_EQ(list->Content()->Width(), 3 * 100 + 2 * 10 + 20) << "three columns";
    EXPECT_EQ(Box(0), (Rect{15, 242, 100, 50}));
    // Item 1 lies below item 0, at 242 - 50 - 20 = 172, and item 2 starts the next column at 15 +
    // 100 + 10 = 125. The 242 is the view's height less the upper padding and one row: 300 - 8 -
    // 50.
    EXPECT_EQ(Box(1), (Rect{15, 172, 100, 50}));
    EXPECT_EQ(Box(2), (Rect{125, 242, 100, 50}));
}

TEST_F(Lists, JumpsKeepHalfOfThePaddingInWholeUnits) {
    // Half of 20 is 10. Half of 15 would be 7.5, and the jump lands on the whole number -8
    // instead. The offset is negative because the content moves to the left.
    for (const auto& [padding, offset] : {std::pair{20, -10.0f}, {15, -8.0f}}) {
        Make(Format(R"(, "direction": "LeftToRight", "padding": [{0}, 0, 0, 0])", padding));
        list->RefreshWrapContent(50, true);
        EXPECT_FLOAT_EQ(list->MoveToTargetPosition(0, true).x, offset);
    }
}

TEST_F(Lists, FewRowsCanBeCentred) {
    Make(R"(, "direction": "LeftToRight", "centersFew": true, "spacing": [10, 10])");
    list->RefreshWrapContent(2, true);
    // Two rows take 2 * 100 + 10 = 210, and (400 - 210) / 2 = 95 remains on each side. Five rows
    // take 540, more than the view, so they begin at the edge as usual.
    EXPECT_FLOAT_EQ(Box(0).x, 95);
    EXPECT_FLOAT_EQ(Box(1).x, 205);
    list->RefreshWrapContent(5, true);
    EXPECT_FLOAT_EQ(Box(0).x, 0);
}

TEST_F(Lists, GlideToARow) {
    Make(R"(, "direction": "TopToBottom")");
    list->RefreshWrapContent(100, true);
    Tween glide = list->MoveToTargetPositionAnimated(50, true);
    kit.Run(0.1);
    EXPECT_TRUE(glide.IsAlive());
    // Rows must also be there halfway, not only at the start and the goal. The glide is over 0.22
    // s after its start.
    EXPECT_FALSE(Shown().empty());
    kit.Run(0.12);
    EXPECT_FALSE(glide.IsAlive());
    EXPECT_EQ(Box(50), (Rect{0, 250, 100, 50}));
}

TEST_F(Lists, RowsCanHaveDifferentLengths) {
    Make(R"(, "direction": "TopToBottom", "spacing": [0, 10])");
    // This handler must be connected before the count is set, since the sizes are needed to place
    // the rows. Row 0 gets a height of 120, the others 50.
    list->Event_OnCalculateItemSize.Add([](int index) { return Vec2{100, index == 0 ? 120.0f : 50.0f}; });
    list->Event_OnRefreshWrapContentItem.Add([](SceneObject& row, int index) {
        // as if the row's text needed more space
        if (index == 1) row.Get<QelWrapContentItem>()->ChangeSize({100, 90});
    });
    list->RefreshWrapContent(20, true);
    // Row 1 grows to 90 while it is being filled. The frame lets the rows behind it move down
    // before they are measured.
    RunFrame();
    EXPECT_FLOAT_EQ(Box(1).Center().y, 300 - 120 - 10 - 45);
    EXPECT_FLOAT_EQ(Box(2).Center().y, 300 - 120 - 10 - 90 - 10 - 25);
    // Rows that have not been shown count with their calculated 50: 120 + 90 + 900 + 190 = 1300.
    EXPECT_FLOAT_EQ(list->Content()->Height(), 120 + 90 + 18 * 50 + 19 * 10);
}

TEST_F(Lists, GalleriesShrinkAndFadeAwayFromTheMiddle) {
    Make(R"(, "direction": "LeftToRight", "useGalleryMode": true,
            "galleryItemScaleCurve": {"keys": [{"time": 0, "value": 1, "slopeOut": -0.9}, {"time": 1, "value": 0.1, "slopeIn": -0.9}]},
            "galleryItemAlphaCurve": {"keys": [{"time": 0, "value": 1, "slopeOut": -1}, {"time": 1, "value": 0, "slopeIn": -1}]})");
    list->RefreshWrapContent(30, true);
    list->MoveTargetToCenter(12);
    list->ForceRefreshItemForGallery();
    const auto rows = list->ItemList();
    const auto nearest = std::ranges::min_element(
        rows, {}, [](const QelWrapContentItem* row) { return std::abs(row->RelativePosToCenter()); });
    // The scale falls from 1 by 0.9 over the distance 1, so more than 0.8 means that the row is
    // less than about 0.22 from the middle.
    EXPECT_GT((*nearest)->Object().LocalScale().x, 0.8f);
    EXPECT_GT((*nearest)->Object().Get<AlphaGroup>()->Alpha(), 0.8f);
    // At distance 1 the curve alone would give 0.1, but the scale stops at 0.2. Positions before
    // the middle are negative, those behind it positive.
    EXPECT_FLOAT_EQ(rows.front()->Object().LocalScale().x, 0.2f) << "never smaller";
    EXPECT_LT(rows.front()->RelativePosToCenter(), -0.8f);
    EXPECT_GT(rows[rows.size() - 2]->RelativePosToCenter(), 0.8f);

    const int chosen = (*nearest)->Index();
    // The view becomes wider and then narrower, and each time the row that was in the middle must
    // stay there.
    for (const float width : {700.0f, 300.0f}) {
        list->Object().GetRectangle()->SetSize({width, 300});
        RunFrame();
        EXPECT_NEAR(list->GetItem(chosen)->RelativePosToCenter(), 0, 0.1f) << width;
    }
}

TEST_F(Lists, FollowTheSizeOfTheirView) {
    Make(R"(, "direction": "TopToBottom")");
    Rectangle& view = *list->Object().GetRectangle();
    list->RefreshWrapContent(100, true);
    view.SetSize({400, 500});
    RunFrame();
    // Row 10 starts at 10 * 50 = 500 and just touches the new lower edge.
    EXPECT_EQ(Shown().back(), 10);
    list->MoveToTargetPosition(99, true);
    view.SetSize({400, 200});
    // No frame has run since the view shrank, so the jump itself has to use the new height. The
    // last row cannot reach the top: the content ends at 5000, and the offset stops at 4800.
    EXPECT_FLOAT_EQ(list->MoveToTargetPosition(99, true).y, 100 * 50 - 200) << "before the next frame, too";
}
