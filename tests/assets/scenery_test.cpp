#include <gmock/gmock.h>

#include <numeric>

#include "assets/motion_scene.h"
#include "assets/scenery/renderer_cull.h"
#include "assets/scenery/set_wave_value.h"
#include "config/rows/row_values.h"
#include "core/time/timer.h"
#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/weather/sky_effect.h"
#include "map/weather/weather_model.h"
#include "ui/animations/splash_screen_animation.h"
#include "ui/effects/typewriter_effect.h"

namespace {

class Scenery : public testing::Test {
protected:
    MotionScene scene;
    Camera& camera = scene.board;
};

// --- culling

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
    EXPECT_EQ(cull.capacity, 4) << "doubled";
    EXPECT_TRUE(far.IsOn()) << "the camera has not moved";
    MoveTo(0.005f);
    EXPECT_TRUE(far.IsOn()) << "the camera has hardly moved";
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
    cull.RegisterRenderer(MakeSprite(0));
    EXPECT_EQ(cull.capacity, 2);
}

// --- sky

class Sky : public Scenery {
protected:
    Sky() {
        CameraGestureMgr::Instance()->Init(4, {-20, -20, 40, 40});
        scene.Run(2);
    }
    static void LoadMap(int width, int height) {
        MapMgr::MapGrids() = {width, height};
        MapMgr::Event_MapInitialzeLoadFinish();
    }
    std::vector<SceneObject*> Clouds(std::string_view name) const {
        std::vector<SceneObject*> found;
        for (SceneObject* child : sky.Object().Children()) {
            if (child->Name() == name && child->IsActive()) found.push_back(child);
        }
        return found;
    }
    SkyEffect& sky = *LoadResource<Template>("Sky")->Create().Get<SkyEffect>();
};

TEST_F(Sky, HasCloudsToMatchTheSizeOfTheMap) {
    LoadMap(20, 30);
    EXPECT_EQ(Clouds("cloud1").size(), 50u);
    EXPECT_EQ(Clouds("cloud2").size(), 7u);
    LoadMap(40, 40);
    EXPECT_EQ(Clouds("cloud1").size(), 70u);
    EXPECT_EQ(Clouds("cloud2").size(), 10u);
}

TEST_F(Sky, FollowsTheWeather) {
    LoadMap(40, 40);
    const SceneObject& cloud = *Clouds("cloud2").front();
    const auto picture = [&] { return cloud.Get<Sprite>()->GetPicture()->Name(); };
    const std::string day = picture();
    const struct {
        WeatherEnum weather;
        bool isDark, hasStars;
    } cases[] = {
        {WeatherEnum::RainyDay, true, false}, {WeatherEnum::Night, true, true}, {WeatherEnum::Windy, false, false}};
    for (const auto& [weather, isDark, hasStars] : cases) {
        sky.WeatherChange(weather);
        EXPECT_EQ(picture(), (isDark ? "night" : "") + day);
        EXPECT_EQ(sky.uIGradientBlack->IsActive(), isDark);
        EXPECT_EQ(sky.uIGradient->IsActive(), !isDark);
        EXPECT_EQ(sky.star->IsActive(), hasStars);
    }
}

TEST_F(Sky, CloudsDriftAndFollowTheCamera) {
    LoadMap(40, 40);
    SceneObject& cloud = *Clouds("cloud1").front();
    const auto step = [&](Vec3 from) {
        cloud.SetPosition(from);
        sky.Step(1.0f / 60);
        return cloud.Position() - from;
    };
    EXPECT_NEAR(step({-50, -50}).x, 0.03f, 1e-4f);
    cloud.SetPosition({-50, -50});
    sky.Step(1.0f / 30);
    EXPECT_NEAR(cloud.Position().x, -50 + 0.06f, 1e-4f) << "as fast at 30 frames a second";
    WeatherModel::weather = WeatherEnum::Windy;
    EXPECT_NEAR(step({-50, -50}).y, 0.045f, 1e-4f);
    EXPECT_LT(step({50, 0}).x, -49) << "the cloud enters again from below or from the left";

    cloud.SetPosition({-50, -50});
    CameraGestureMgr::Event_CameraMoved({2, 0});
    EXPECT_NEAR(cloud.Position().x, -49, 1e-4f);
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
    EXPECT_EQ(delay("[12,7]_water"), 19);
    EXPECT_EQ(delay("water"), 0);
}

// --- typewriter

TEST_F(Scenery, TypewriterShowsEveryLetterOnce) {
    auto& effect = *scene.Place(R"({"TypewriterEffect": {}, "children": [{"name": "myText", "Label": ""}]})")
                        .Get<TypewriterEffect>();
    effect.StartEffect();
    EXPECT_EQ(effect.myText->Text(), "");
    scene.Wait(0.12);
    effect.StartEffect();
    scene.Wait(0.12);
    EXPECT_THAT(effect.myText->Text(), testing::HasSubstr("<color=")) << "from the beginning";
    scene.Wait(0.12);
    EXPECT_EQ(effect.myText->Text(), L10NMgr::GetText(26700001));
    EXPECT_NE(effect.myText->Text(), "");
}

TEST(Typewriter, ShufflingMovesEveryCharacter) {
    for (int size = 0; size < 20; ++size) {
        std::vector<int> order(size);
        std::iota(order.begin(), order.end(), 0);
        TypewriterEffect::washCardFun(order);
        for (int i = 0; i < size && size > 1; ++i) EXPECT_NE(order[i], i);
        EXPECT_EQ(std::accumulate(order.begin(), order.end(), 0), size * (size - 1) / 2);
    }
}

// --- splash screen

TEST_F(Scenery, SplashScreenKeepsDrifting) {
    SceneObject& screen = scene.Place(R"({"size": [100, 900], "SplashScreenAnimation_Festival": {
        "canvas": "canvas", "flyingObjectsFar": ["one", "two"], "flyingObjectsNear": ["three"]},
        "children": [{"name": "canvas", "size": [100, 700]}, {"name": "one"}, {"name": "two"}, {"name": "three"}]})");
    scene.Run(2);
    EXPECT_EQ(screen.LocalPosition().y, 100);
    for (int time = 0; time < 3; ++time) {
        const Vec3 before = screen.Child("one")->LocalPosition();
        scene.Wait(3.3);
        EXPECT_NE(screen.Child("one")->LocalPosition(), before);
        EXPECT_LE(Length(screen.Child("one")->LocalPosition().XY()), 10.1f);
        EXPECT_LE(Length(screen.Child("three")->LocalPosition().XY()), 15.1f);
    }
}

}  // namespace
