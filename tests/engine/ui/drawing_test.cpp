/*
 * Draws small scenes into an offscreen window and checks single pixels of the result. Each test
 * builds its images below the scene's root, calls Draw and reads colours with At, in coordinates
 * whose origin is the middle of the window. The screen is a copy taken by Draw, so changes to the
 * scene show up only after another Draw. Some tests also compare the picture with the hits found
 * at the same point.
 */
#include <gtest/gtest.h>

#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/hit.h"
#include "engine/ui/polygon_image.h"
#include "engine/ui/scene_kit.h"
#include "engine/ui/scroll_view.h"

namespace {
constexpr Pixel kBlack{0, 0, 0, 255}, kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255},
    kWhite{255, 255, 255, 255};
constexpr Color kRedColor{1, 0, 0, 1}, kBlueColor{0, 0, 1, 1};

/// Returns a picture of 30 x 30 with a border of 10: red corners, green edges and a blue middle.
std::shared_ptr<Picture> MakeFrame() {
    Pixels pixels(30, 30);
    for (int y = 0; y < 30; ++y) {
        for (int x = 0; x < 30; ++x) {
            // Integer division sorts 0 to 29 into thirds, so 9 still belongs to the border and 10
            // to the middle.
            const bool isSide = x / 10 != 1, isEnd = y / 10 != 1;
            pixels.At(x, y) = isSide && isEnd ? kRed : isSide || isEnd ? kGreen : kBlue;
        }
    }
    return std::make_shared<Picture>(std::move(pixels), PictureInfo{.border = {10, 10, 10, 10}});
}
}  // namespace
// Googletest finds this by the namespace of Pixel, so it can't move into the unnamed namespace
// above. The unary plus prints the channels as numbers, not as characters.
void PrintTo(const Pixel& p, std::ostream* out) {
    *out << '(' << +p.r << ", " << +p.g << ", " << +p.b << ", " << +p.a << ')';
}

class WindowDrawing : public testing::Test {
protected:
    // The window opens before the scene is made. That is why the scene is held by a pointer: a
    // base class or a plain member would be built before this body runs.
    WindowDrawing() { GameWindow::Open({.offscreen = true}), scene = std::make_unique<WindowScene>(); }
    // The default colour draws white, and an image without a picture becomes a plain rectangle.
    Image& Add(SceneObject& parent, Vec2 size, Vec2 place, Color color = {}) {
        auto& image = *MakeImage("image", parent, size, place).Get<Image>();
        image.SetColor(color);
        return image;
    }
    void Draw() {
        RunFrame();
        screen = Renderer::ReadScreen();
    }
    Pixel At(float x, float y) const {
        const Vec2 point = WindowScene::Pixel({x, y});
        return screen.At(static_cast<int>(point.x), static_cast<int>(point.y));
    }
    std::unique_ptr<WindowScene> scene;
    Pixels screen;
};

TEST_F(WindowDrawing, ImagesFillTheirRectanglesAccordingToTheirMode) {
    Image& sliced = Add(scene->top, {100, 60}, {-300, 0});
    sliced.SetPicture(MakeFrame());
    sliced.SetShape(ImageShape::Sliced);
    Image& fitted = Add(scene->top, {100, 60}, {-150, 0});
    fitted.SetPicture(sliced.GetPicture());
    fitted.SetKeepAspect(true);
    Image& filled = Add(scene->top, {100, 60}, {0, 0});
    filled.SetShape(ImageShape::Filled);
    filled.SetFillStart(Edge::Right);
    filled.SetFillAmount(0.25f);
    Image& native = Add(scene->top, {100, 60}, {150, 0});
    native.SetPicture(sliced.GetPicture());
    native.SetNativeSize();
    Draw();

    // The sliced image begins at x = -350 and ends at y = 30 above. This point is 5 from both
    // edges, thus in a corner. The next ones are 15 from the left or 20 from the top, and the
    // border is still 10 wide there, not stretched with the picture.
    EXPECT_EQ(At(-345, 25), kRed);
    EXPECT_EQ(At(-335, 25), kGreen);
    EXPECT_EQ(At(-345, 10), kGreen);
    EXPECT_EQ(At(-335, 15), kBlue);
    // A square picture kept in shape is 60 wide in a rectangle of 100 x 60, from -180 to -120, so
    // -185 stays empty.
    EXPECT_EQ(At(-185, 0), kBlack);
    EXPECT_EQ(At(-175, 25), kRed);
    EXPECT_EQ(At(-150, 0), kBlue);
    // A quarter of 100, filled from the right, reaches from 25 to 50.
    EXPECT_EQ(At(20, 0), kBlack);
    EXPECT_EQ(At(30, 0), kWhite);
    // The native size is 30 x 30, which covers x from 135 to 165.
    EXPECT_EQ(At(140, 10), kRed);
    EXPECT_EQ(At(130, 0), kBlack);

    filled.SetFillAmount(1);
    Draw();
    EXPECT_EQ(At(-45, 0), kWhite);
    // Only the image that changed is built again, not the other three.
    EXPECT_EQ(Renderer::LastFrame().builtDrawables, 1);
}

TEST_F(WindowDrawing, PolygonCornersFollowTheirWeights) {
    auto& polygon = MakeBox("diagram", &scene->top, {200, 200}).Object().Add<PolygonImage>();
    // The corners go from the top over the left and the bottom to the right, at most 100 from the
    // middle. The left one lies at -50. The right one has no weight and falls onto the middle, so
    // nothing is drawn at x = 5. The edge from the top to the left passes x = -3 at y = 94, just
    // above the point tested.
    polygon.SetWeights({1, 0.5f, 1, 0});
    Draw();
    EXPECT_EQ(At(-3, 93), kWhite);
    EXPECT_EQ(At(-45, 0), kWhite) << "the second corner is the left one";
    EXPECT_EQ(At(-55, 0), kBlack);
    EXPECT_EQ(At(-3, -93), kWhite);
    EXPECT_EQ(At(5, 0), kBlack);
}

TEST_F(WindowDrawing, ViewportsClipAndGroupsFadeTheirContent) {
    SceneObject& view = Add(scene->top, {100, 100}, {0, 0}, kBlueColor).Object();
    Rectangle& content = MakeBox("content", &view, {100, 300});
    auto& scroll = view.Add<ScrollView>();
    scroll.content = &content;
    scroll.SetEnabled(false);  // the view still clips its content when scrolling is disabled
    // It covers y from 35 to 85, but the view ends at 50.
    Add(content.Object(), {50, 50}, {0, 60}, kRedColor);
    SceneObject& nested = MakeBox("nested", &content.Object(), {20, 20}).Object();
    nested.Add<Canvas>().SetSorting(0, 3);
    Add(nested, {300, 20}, {0, 0}, kRedColor);
    Draw();
    EXPECT_EQ(At(0, 45), kRed);
    EXPECT_EQ(At(0, 55), kBlack);
    EXPECT_EQ(At(-45, 0), kRed);
    EXPECT_EQ(At(-55, 0), kBlack) << "a canvas inside is cut off, too";

    // Everything inside moves down by 30: the red square now begins at y = 5, and the nested bar
    // leaves the middle.
    scroll.SetContentPosition({0, -30});
    Draw();
    EXPECT_EQ(At(0, 15), kRed);
    EXPECT_EQ(At(0, 0), kBlue);

    auto& outer = scene->top.Add<AlphaGroup>();
    auto& inner = nested.Add<AlphaGroup>();
    outer.SetAlpha(0.5f);
    inner.SetAlpha(0.5f);
    Draw();
    EXPECT_EQ(At(-45, 0), (Pixel{0, 0, 128, 255}));
    // The groups multiply: the nested red has an alpha of 0.5 * 0.5 = 0.25 over a blue of 128.
    // That gives 255 * 0.25 = 64 red and 128 * 0.75 = 96 blue.
    EXPECT_NEAR(At(-45, -30).r, 64, 1);
    EXPECT_NEAR(At(-45, -30).b, 96, 1);
}

TEST_F(WindowDrawing, LaterSiblingsAndCanvasesCoverEarlierOnes) {
    SceneObject& first = Add(scene->top, {100, 100}, {0, 0}, kRedColor).Object();
    Add(scene->top, {100, 100}, {0, 0}, kBlueColor);
    Draw();
    EXPECT_EQ(At(0, 0), kBlue);
    first.SetLastSibling();
    Draw();
    EXPECT_EQ(At(0, 0), kRed);
    Canvas& other = MakeWindowCanvas(&scene->root);
    Add(other.Object(), {100, 100}, {0, 0}, kBlueColor);
    Draw();
    EXPECT_EQ(At(0, 0), kBlue);
    scene->canvas.BringToFront();
    Draw();
    EXPECT_EQ(At(0, 0), kRed);
    EXPECT_EQ(WindowHitsAt(WindowScene::Pixel({0, 0})).front().object, &first);
    SceneObject& nested = MakeBox("nested", &scene->top, {20, 20}).Object();
    nested.Add<Canvas>().SetSorting(0, 5);
    Add(nested, {20, 20}, {0, 0}, kRedColor);
    // Disabling a canvas must hide its nested canvas as well, although that one has a higher
    // sorting. Otherwise, the middle would stay red and there would be a second hit.
    scene->canvas.SetEnabled(false);
    Draw();
    EXPECT_EQ(At(0, 0), kBlue);
    EXPECT_EQ(WindowHitsAt(WindowScene::Pixel({0, 0})).size(), 1);
    scene->canvas.SetEnabled(true);
    Draw();
    EXPECT_EQ(At(0, 0), kRed);
}

TEST_F(WindowDrawing, AListFillsItsPlaceInAResizedWindow) {
    SceneObject& view = MakeImage("view", scene->top, {});
    view.GetRectangle()->SetAnchors({0, 0}, {1, 1});
    view.GetRectangle()->SetSizeDelta({});
    view.Add<ScrollView>();
    // Larger than both windows, so only the view's clipping could cut the red off near the upper
    // and lower edges. A clip area kept from the lower window would do so in the higher one.
    Add(view, {2000, 2000}, {}, kRedColor);
    for (const auto& [width, height] : {std::pair{1334, 600}, {1000, 1000}}) {
        GameWindow::Resize(width, height);
        Draw();
        EXPECT_EQ(screen.At(width / 2, 5), kRed) << width;
        EXPECT_EQ(screen.At(width / 2, height - 5), kRed) << width;
    }
}
