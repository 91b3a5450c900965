#include "engine/draw/outline.h"

#include <functional>

#include "drawing.h"
#include "engine/draw/layers.h"

namespace {
using Shape = std::function<float(float, float)>;  ///< strength at a place, from -1 to 1 in both directions

Pixels Draw(int width, int height, const Shape& shape) {
    Pixels pixels(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const float strength = shape((static_cast<float>(x) + 0.5f) / static_cast<float>(width) * 2 - 1,
                                         (static_cast<float>(y) + 0.5f) / static_cast<float>(height) * 2 - 1);
            pixels.At(x, y) = {255, 255, 255, static_cast<std::uint8_t>(Clamp01(strength) * 255)};
        }
    }
    return pixels;
}

float Rhombus(float x, float y) {
    return std::abs(x) + std::abs(y) < 1 ? 1.0f : 0.0f;
}
float Ring(float x, float y) {
    const float far = std::hypot(x, y);
    return far < 0.95f && far > 0.6f ? 1.0f : 0.0f;
}

/// Of a polygon without notches, in either direction.
bool IsInside(std::span<const Vec2> corners, Vec2 point) {
    int left = 0, right = 0;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Vec2 along = corners[(i + 1) % corners.size()] - corners[i], to = point - corners[i];
        (along.x * to.y - along.y * to.x > 0 ? left : right) += 1;
    }
    return left == 0 || right == 0;
}
}  // namespace

TEST(Outline, HoldsAllThatIsVisibleAndHidesOnlyWithFullStrength) {
    const struct {
        const char* what;
        int width, height;
        Shape shape;
        float mostPainted, leastHidden;  ///< parts of the rectangle
    } cases[] = {
        {"a cell's ground", 172, 86, Rhombus, 0.7f, 0.35f},
        {"all of it", 100, 60, [](float, float) { return 1; }, 1, 0.9f},
        {"a ring hides nothing", 120, 120, Ring, 0.95f, 0},
        {"glass", 90, 90, [](float, float) { return 0.5f; }, 1, 0},
        {"a small thing in a corner", 200, 200, [](float x, float y) { return x < -0.7f && y > 0.6f ? 1 : 0; }, 0.1f,
         0},
        {"not drawn yet", 64, 64, [](float, float) { return 0; }, 1, 0},
    };
    for (const auto& [what, width, height, shape, mostPainted, leastHidden] : cases) {
        SCOPED_TRACE(what);
        const Pixels pixels = Draw(width, height, shape);
        const Outline outline = FindOutline(pixels);
        const std::span<const Vec2> around{outline.corners.data(), outline.around};
        const std::span<const Vec2> opaque{&outline.corners[outline.around], outline.opaque};
        int painted = 0, hidden = 0;
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) {
                const Vec2 place{(static_cast<float>(x) + 0.5f) / static_cast<float>(width),
                                 (static_cast<float>(y) + 0.5f) / static_cast<float>(height)};
                const bool isPainted = IsInside(around, place), hides = !opaque.empty() && IsInside(opaque, place);
                painted += isPainted, hidden += hides;
                ASSERT_TRUE(isPainted || pixels.At(x, y).a == 0) << x << ", " << y;
                ASSERT_TRUE(!hides || pixels.At(x, y).a == 255) << x << ", " << y;
            }
        }
        const auto total = static_cast<float>(width * height);
        EXPECT_LE(static_cast<float>(painted) / total, mostPainted);
        EXPECT_GE(static_cast<float>(hidden) / total, leastHidden);
    }
}

TEST_F(Drawing, WhatLiesBelowSomethingOpaqueIsNotPaintedUntilThatFades) {
    const auto painted = [](const Drawable& who) {
        double sum = 0;
        Renderer::TellPainted([&](const Drawable& painter, double share) { sum += &painter == &who ? share : 0; });
        return sum;
    };
    RenderLayers().Set({"Default", "UI"});
    Sprite &below = AddSprite({0, 0, 0}, kRedTint), &above = AddSprite({0, 0, -1}, kGreenTint);
    EXPECT_EQ(Shown({}), kGreen);
    EXPECT_LT(painted(below), 0.001);
    EXPECT_GT(painted(above), 0.02);

    above.SetAlpha(0.5f);
    EXPECT_NEAR(Shown({}).r, 128, 1) << "what fades shows what lies below it at once";
    EXPECT_GT(painted(below), 0.02);
    above.SetAlpha(1);
    EXPECT_EQ(Shown({}), kGreen);
    above.Object().SetLocalPosition({0.3f, 0, -1});
    EXPECT_EQ(Shown({-0.2f, 0}), kRed) << "it hides only where it has moved to";
    EXPECT_EQ(Shown({0.3f, 0}), kGreen);

    Camera& second = AddCamera(1, "UI");
    second.SetClear(CameraClear::Depth);
    Sprite& window = AddSprite({0, 0, 5}, kBlueTint);
    window.Object().SetLayer(1);
    EXPECT_EQ(Shown({}), kBlue) << "a later camera covers the earlier ones, however far its things are";
    EXPECT_LT(painted(below), 0.01);
    window.SetAlpha(0);
    EXPECT_EQ(Shown({-0.2f, 0}), kRed);
    EXPECT_EQ(painted(window), 0) << "what cannot be seen is not painted";
}
