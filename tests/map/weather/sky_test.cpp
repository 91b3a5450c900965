/*
 * Checks how the clouds, pictures and gradients of a sky react to map size, weather, time and
 * camera moves. The fixture readies the camera manager and the scene; a test then loads a map
 * first, because the number of clouds follows from its size. Changes are triggered directly, and
 * the result is read from the scene objects.
 */
#include <gtest/gtest.h>

#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/weather/sky_effect.h"
#include "map/weather/weather_model.h"
#include "ui/motion_scene.h"

namespace {

class Sky : public testing::Test {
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
    MotionScene scene;
    SkyEffect& sky = *LoadResource<Template>("Sky")->Create().Get<SkyEffect>();
};

TEST_F(Sky, HasCloudsToMatchTheSizeOfTheMap) {
    LoadMap(20, 30);
    EXPECT_EQ(Clouds("cloud1").size(), 50u);
    EXPECT_EQ(Clouds("cloud2").size(), 7u);
    // The second load must end with 70 clouds in total, not add 70 to the 50 already there.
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
    // Windy comes after two dark cases, so it also proves that the daytime picture and gradient
    // return.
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
    // A frame twice as long moves the cloud twice as far: 0.03 in 1/60 second and 0.06 in 1/30 are
    // both 1.8 a second.
    cloud.SetPosition({-50, -50});
    sky.Step(1.0f / 30);
    EXPECT_NEAR(cloud.Position().x, -50 + 0.06f, 1e-4f) << "as fast at 30 frames a second";
    WeatherModel::weather = WeatherEnum::Windy;
    EXPECT_NEAR(step({-50, -50}).y, 0.045f, 1e-4f);
    // From x = 50 the cloud lands below x = 1, a jump back rather than a drift.
    EXPECT_LT(step({50, 0}).x, -49) << "the cloud enters again from below or from the left";

    cloud.SetPosition({-50, -50});
    // The cloud moves by half the camera's way: 2 for the camera, 1 for the cloud.
    CameraGestureMgr::Event_CameraMoved({2, 0});
    EXPECT_NEAR(cloud.Position().x, -49, 1e-4f);
}

}  // namespace
