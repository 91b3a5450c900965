#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Sprite;
enum class WeatherEnum : int;

/// The sky around the board: a gradient, stars at night, and two layers of drifting clouds.
class SkyEffect : public Component {
public:
    static SkyEffect* Instance() { return instance.Get(); }
    static constexpr int CLOUD1_COUNT = 70, CLOUD2_COUNT = 10;

    void WeatherChange(WeatherEnum weather);

    void FirstStep() override;
    void Step(float seconds) override;

    Ref<SceneObject> uIGradient, uIGradientBlack;  ///< gradients for bright and dark weather
    Ref<SceneObject> cloud, cloudBlack;            ///< fixed clouds for bright and dark weather
    Ref<SceneObject> star;

private:
    struct Cloud {
        Ref<Sprite> sprite;
        int look = 1;  ///< number of the cloud's picture, from 1
    };
    /// How the clouds of one layer look and move.
    struct Layer {
        int number, looks;
        std::size_t count;
        float drift;  ///< distance per 1/60 second, to the right and up
        float drag;   ///< how much of the camera's movement the clouds follow, from 0 to 1
        /// `recycle` minus the top right corner of the area that the camera can show
        Vec2 margin;
        Vec2 recycle;  ///< clouds that reach this x or this y start again on the other side
        std::vector<Cloud> clouds{};
    };

    void EventMapInitialzeLoadFinishHandler();
    void CameraMoved(Vec3 way);
    void CreateClouds(Layer& layer);
    void MoveClouds(Layer& layer, Rect view, float seconds);
    static void Recycle(const Layer& layer, Cloud& cloud, Rect view);
    static void Dress(const Layer& layer, const Cloud& cloud, bool isDark);

    Layer cloud1{1, 4, CLOUD1_COUNT, 0.03f, 0.5f, {2, 1}, {814, 502}};
    Layer cloud2{2, 2, CLOUD2_COUNT, 0.01f, 0.8f, {0.605f, 3}, {812.605f, 504}};

    static constinit Ref<SkyEffect> instance;

    BOOST_DESCRIBE_CLASS(SkyEffect, (Component), (uIGradient, uIGradientBlack, cloud, cloudBlack, star), (), ())
};
