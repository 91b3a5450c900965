/*
 * Checks where a rectangle ends up and how large it is, given its anchors, pivot, position and
 * size delta, and how a canvas takes its size from the window. Boxes come from MakeBox, which
 * starts them in the middle of their parent. A box without a parent sits at the world origin, so
 * local and world numbers agree there. The tests change one setting, or the parent, and compare
 * the result with values worked out by hand.
 */
#include "engine/ui/rectangle.h"

#include <gtest/gtest.h>

#include <ostream>

#include "engine/draw/window.h"
#include "engine/ui/scene_kit.h"

// GoogleTest finds this overload by the argument's type and uses it to show vectors in failure
// messages.
static void PrintTo(Vec2 v, std::ostream* out) {
    *out << '(' << v.x << ", " << v.y << ')';
}

// The place is the anchor point in the parent plus the anchored position. For the top left corner,
// a parent of 400 by 300 has it at (-200, 150), and adding (10, -20) gives (-190, 130).
TEST(Rectangle, IsPlacedByItsAnchors) {
    const struct {
        Vec2 anchorMin, anchorMax, pivot, position, sizeDelta;
        Vec2 local, size;
    } cases[] = {
        {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {10, 20}, {100, 50}, {10, 20}, {100, 50}},
        {{0, 1}, {0, 1}, {0, 1}, {10, -20}, {100, 50}, {-190, 130}, {100, 50}},  // top left corner
        {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {0, 0}, {0, 0}, {400, 300}},      // fills its parent
        // fills its parent except for a margin of 5
        {{0, 0}, {1, 1}, {0, 0}, {5, 5}, {-10, -10}, {-195, -145}, {390, 290}},
        {{0, 1}, {1, 1}, {0.5f, 1}, {0, 0}, {0, 40}, {0, 150}, {400, 40}},       // bar along the top
        {{0.25f, 0}, {0.5f, 1}, {1, 0.5f}, {0, 0}, {0, 0}, {0, 0}, {100, 300}},  // second quarter
    };
    for (const auto& c : cases) {
        Rectangle& parent = MakeBox("parent", nullptr, {400, 300});
        Rectangle& box = MakeBox("box", &parent.Object(), {1, 1});
        box.SetPivot(c.pivot);
        box.SetAnchors(c.anchorMin, c.anchorMax);
        box.SetAnchoredPosition(c.position);
        box.SetSizeDelta(c.sizeDelta);
        EXPECT_EQ(box.Object().LocalPosition().XY(), c.local);
        EXPECT_EQ(box.Size(), c.size);
        // Resize the parent. The box must follow it without changing its own settings.
        parent.SetSize({800, 600});
        EXPECT_EQ(box.SizeDelta(), c.sizeDelta);
        EXPECT_EQ(box.AnchoredPosition(), c.position);
        // The parent has grown by (400, 300), and the box takes the share that its anchors span.
        // Anchors at one point add nothing, while the second quarter grows by 100 in width and 300
        // in height.
        EXPECT_EQ(box.Size(), c.size + (c.anchorMax - c.anchorMin) * Vec2(400, 300));
        parent.SetSize({400, 300});
        EXPECT_EQ(box.Object().LocalPosition().XY(), c.local);
    }
}

TEST(Rectangle, PivotAndAnchorsCanChangeWithoutMovingIt) {
    Rectangle& parent = MakeBox("parent", nullptr, {400, 300});
    Rectangle& box = MakeBox("box", &parent.Object(), {100, 50});
    Rectangle& inner = MakeBox("inner", &box.Object(), {10, 10});
    const auto corners = box.WorldCorners();
    const Vec3 innerPlace = inner.Object().Position();
    box.SetPivotInPlace({0, 0});
    // The pivot goes from the middle of a box of 100 by 50 to its lower left corner, so the
    // position changes by half the size although the corners stay.
    EXPECT_EQ(box.Object().LocalPosition(), Vec3(-50, -25));
    box.SetAnchorsInPlace({0, 0}, {1, 1});
    EXPECT_EQ(box.WorldCorners(), corners);
    EXPECT_EQ(inner.Object().Position(), innerPlace);
    EXPECT_EQ(box.Insets(), (Padding{.left = 150, .right = 150, .top = 125, .bottom = 125}));
    box.SetInsets({.left = 10, .right = 20, .top = 30, .bottom = 40});
    // The insets are taken from the parent's size: 400 - 10 - 20 = 370 and 300 - 30 - 40 = 230.
    EXPECT_EQ(box.Size(), Vec2(370, 230));
    EXPECT_EQ(box.WorldCorners()[0], Vec3(-190, -110));
}

TEST(Rectangle, LocalAndAnchoredPositionAgree) {
    Rectangle& parent = MakeBox("parent", nullptr, {400, 300});
    Rectangle& box = MakeBox("box", &parent.Object(), {100, 50});
    box.SetAnchors({1, 1}, {1, 1});
    EXPECT_EQ(box.Object().LocalPosition(), Vec3(200, 150));
    box.Object().SetLocalPosition({190, 140, 3});
    // The anchor is the parent's upper right corner (200, 150), so (190, 140) lies (-10, -10) from
    // it. Depth has no part in this and must survive the change of x below.
    EXPECT_EQ(box.AnchoredPosition(), Vec2(-10, -10));
    box.SetAnchoredX(-20);
    EXPECT_EQ(box.Object().LocalPosition(), Vec3(180, 140, 3));
}

TEST(Rectangle, ANewParentKeepsItsWorldPositionOrItsValues) {
    Rectangle& small = MakeBox("small", nullptr, {100, 100});
    Rectangle& large = MakeBox("large", nullptr, {300, 300});
    large.Object().SetLocalPosition({1000, 0});
    Rectangle& box = MakeBox("box", &small.Object(), {10, 10});
    box.SetAnchors({0, 0}, {0, 0});
    box.Object().SetParent(&large.Object(), Keep::Local);
    EXPECT_EQ(box.AnchoredPosition(), Vec2(0, 0));
    // Keep::Local preserves the anchored values, so the box jumps to the large parent's lower left
    // corner, 1000 - 150 = 850.
    EXPECT_EQ(box.Object().Position(), Vec3(850, -150));
    box.Object().SetParent(&small.Object(), Keep::World);
    EXPECT_EQ(box.Object().Position(), Vec3(850, -150));
    // Measured from the small parent's corner at (-50, -50), the unchanged world position becomes
    // (900, -100).
    EXPECT_EQ(box.AnchoredPosition(), Vec2(900, -100));
}

TEST(Rectangle, CopiesAdaptToTheSizeOfTheirNewParent) {
    Rectangle& pattern = SceneObject::CreateTemplate("pattern").Add<Rectangle>();
    pattern.SetAnchors({0, 0}, {1, 1});
    pattern.SetSizeDelta({-20, 0});
    Rectangle& parent = MakeBox("parent", nullptr, {400, 300});
    EXPECT_EQ(pattern.Object().Clone(&parent.Object()).GetRectangle()->Size(), Vec2(380, 300));
}

// The smaller of the two ratios to 1334 by 750 sets the scale, so the canvas only grows beyond
// that size. A window of 667 by 750 has ratios 0.5 and 1, which gives 1334 by 1500.
TEST(Canvas, ExpandsFromItsReferenceSize) {
    const struct {
        int width, height;
        Vec2 canvas;
    } cases[] = {
        {1334, 750, {1334, 750}}, {2668, 1500, {1334, 750}}, {2668, 750, {2668, 750}}, {667, 750, {1334, 1500}}};
    SceneObject& root = SceneObject::Create("windows");
    root.SetOrigin({20000, 0});
    Canvas& canvas = MakeWindowCanvas(&root);
    Rectangle& filling = MakeBox("filling", &canvas.Object(), {});
    filling.SetAnchors({0, 0}, {1, 1});
    canvas.Object().SetActive(false);  // the sizes must be correct even in a hidden window
    for (const auto& c : cases) {
        GameWindow::Resize(c.width, c.height);
        EXPECT_EQ(canvas.Size(), c.canvas);
        EXPECT_EQ(filling.Size(), c.canvas);
        EXPECT_FLOAT_EQ(filling.WorldCorners()[2].x, 20000 + c.canvas.x / 200);  // 100 canvas units are one world unit
    }
}
