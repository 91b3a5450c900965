/*
 * Tests how renderers outside the camera's view are switched off, and how water tiles get their
 * ripple delay. Each test places sprites in a scene, moves the camera or runs frames, and then
 * reads the state of the sprites.
 */
#include <gtest/gtest.h>

#include "assets/scenery/renderer_cull.h"
#include "assets/scenery/set_wave_value.h"
#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "ui/motion_scene.h"

namespace {

class Scenery : public testing::Test {
protected:
    MotionScene scene;
    Camera& camera = scene.board;
};

class Culling : public Scenery {
protected:
    Culling() {
        cull.rendererCamera = &camera;
        cull.capacity = 2;
        holder.SetActive(true);
        MoveTo(0);
    }
    static Sprite& MakeSprite(float x) {
        auto& sprite = SceneObject::Create("sprite").Add<Sprite>();
        sprite.SetSize({1, 1});
        sprite.Object().SetPosition({x, 0});
        return sprite;
    }
    void MoveTo(float x) {
        camera.Object().SetPosition({x, 0, -10});
        scene.Run(1);
    }
    // The holder starts inactive so that the constructor can set the camera and the capacity
    // before the component becomes active. It must stay declared before cull, whose initialiser
    // uses it.
    SceneObject& holder = []() -> SceneObject& {
        SceneObject& object = SceneObject::Create("cull");
        object.SetActive(false);
        return object;
    }();
    RendererCull& cull = holder.Add<RendererCull>();
};

TEST_F(Culling, DisablesRenderersThatTheCameraDoesNotSee) {
    SceneObject& group = SceneObject::Create("group");
    Sprite &near = MakeSprite(0), &far = MakeSprite(100), &hidden = MakeSprite(100);
    for (const Sprite* sprite : {&near, &far, &hidden}) sprite->Object().SetParent(&group, Keep::World);
    hidden.Object().SetActive(false);
    group.Add<RendererCullCollector>();
    scene.Run(2);
    // Three renderers do not fit into two slots.
    EXPECT_EQ(cull.capacity, 4) << "doubled";
    EXPECT_TRUE(far.IsOn()) << "the camera has not moved";
    MoveTo(0.005f);
    EXPECT_TRUE(far.IsOn()) << "the camera has hardly moved";
    // A move of 0.005 was ignored, but this one is far enough for the visibility to be worked out
    // again.
    MoveTo(0.03f);
    EXPECT_FALSE(far.IsOn());
    EXPECT_TRUE(near.IsOn());
    MoveTo(100);
    EXPECT_TRUE(far.IsOn());
    EXPECT_FALSE(near.IsOn());
    EXPECT_FALSE(hidden.Object().IsActive()) << "the game has hidden it";
}

TEST_F(Culling, ReusesTheSlotsOfDestroyedRenderers) {
    cull.RegisterRenderer(MakeSprite(0));
    Sprite& gone = MakeSprite(0);
    cull.RegisterRenderer(gone);
    gone.Object().DestroyNow();
    // Both slots had been taken. If the destroyed sprite's slot were not reused, the capacity
    // would double to 4.
    cull.RegisterRenderer(MakeSprite(0));
    EXPECT_EQ(cull.capacity, 2);
}

TEST_F(Scenery, WaterRipplesCellAfterCell) {
    const auto delay = [&](std::string_view tile) {
        SceneObject& water = SceneObject::Create("water", &SceneObject::Create(tile));
        auto& sprite = water.Add<Sprite>();
        sprite.SetPicture(LoadResource<Picture>("icon_coin"));
        water.Add<SetWaveValue>();
        scene.Run(1);
        return sprite.GetValue("_WaveDelay").x;
    };
    // The delay is the sum of the coordinates in the parent's name, 12 + 7, so neighbouring cells
    // follow one another. A name without coordinates gives 0.
    EXPECT_EQ(delay("[12,7]_water"), 19);
    EXPECT_EQ(delay("water"), 0);
}

}  // namespace
