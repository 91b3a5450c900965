#include "engine/draw/renderer.h"

#include <gtest/gtest.h>

#include "engine/draw/camera.h"
#include "engine/draw/layers.h"
#include "engine/draw/sprite.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"

namespace {
class Drawing : public testing::Test {
protected:
    void SetUp() override {
        GameWindow::Open({.width = 400, .height = 200, .offscreen = true});
        camera = &SceneObject::Create("Camera").Add<Camera>();
        camera->Object().SetPosition({0, 0, -10});
        camera->SetHalfHeight(1);
        camera->SetBackground({0.1f, 0.2f, 0.3f, 1});
    }
    Sprite& AddSprite(Vec3 position, Color color) {
        auto& sprite = SceneObject::Create("Sprite").Add<Sprite>();
        sprite.SetPicture(std::make_shared<Picture>(Pixels(50, 50, {255, 255, 255, 255})));
        sprite.SetColor(color);
        sprite.Object().SetPosition(position);
        return sprite;
    }
    Camera* camera = nullptr;
};

TEST_F(Drawing, First) {
    AddSprite({0, 0, 0}, {1, 0, 0, 1});
    AddSprite({0.25f, 0.25f, 0}, {0, 1, 0, 0.5f});
    RunFrame();
    const Pixels screen = Renderer::ReadScreen();

    EXPECT_EQ(screen.At(180, 80), (Pixel{255, 0, 0, 255}));
}
}  // namespace
