#pragma once

#include <gmock/gmock.h>

#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/ui/rectangle.h"

/// An offscreen window of 400 x 200 pixels with a camera that shows 4 x 2 world units: 100 pixels per unit.
class Drawing : public testing::Test {
protected:
    void SetUp() override {
        GameWindow::Open({.width = 400, .height = 200, .offscreen = true});
        camera = &AddCamera(0, "Default");
        camera->SetBackground({0, 0, 0, 1});
    }
    static Camera& AddCamera(int order, const char* layer) {
        auto& added = SceneObject::Create("Camera").Add<Camera>();
        added.Object().SetPosition({0, 0, -10});
        added.SetHalfHeight(1);
        added.SetOrder(order);
        added.SetLayers({layer});
        return added;
    }
    /// Adds a square in one colour, half a unit wide.
    static Sprite& AddSprite(Vec3 position, Color color = {}, SceneObject* parent = nullptr) {
        static const auto picture = std::make_shared<Picture>(Pixels(50, 50, {255, 255, 255, 255}));
        auto& sprite = SceneObject::Create("Sprite", parent).Add<Sprite>();
        sprite.SetPicture(picture);
        sprite.SetColor(color);
        sprite.Object().SetLocalPosition(position);
        return sprite;
    }
    /// Runs a frame, and returns the pixel at this point of the world.
    static Pixel Shown(Vec2 place) {
        RunFrame();
        return Renderer::ReadScreen().At(static_cast<int>(200 + place.x * 100), static_cast<int>(100 + place.y * 100));
    }

    Camera* camera = nullptr;
};

inline constexpr Pixel kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255}, kBlack{0, 0, 0, 255};
inline constexpr Color kRedTint{1, 0, 0, 1}, kGreenTint{0, 1, 0, 1}, kBlueTint{0, 0, 1, 1};

/// Matches this colour, apart from rounding.
inline auto Near(Pixel want) {
    return testing::Truly([want](Pixel p) {
        return std::abs(p.r - want.r) <= 2 && std::abs(p.g - want.g) <= 2 && std::abs(p.b - want.b) <= 2;
    });
}

inline void PrintTo(Pixel p, std::ostream* out) {
    *out << int{p.r} << ' ' << int{p.g} << ' ' << int{p.b} << ' ' << int{p.a};
}
