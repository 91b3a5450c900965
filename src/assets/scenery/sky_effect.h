#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Sprite;
enum class WeatherEnum : int;

/// The sky around the board: a gradient for day or night, stars, and two layers of clouds. The clouds drift endlessly,
/// and follow the camera at different speeds.
class SkyEffect : public Component {
public:
    static SkyEffect* Instance() { return instance.Get(); }
    static constexpr int CLOUD1_COUNT = 70, CLOUD2_COUNT = 10;

    void WeatherChange(WeatherEnum weather);

    void FirstStep() override;
    void Step(float seconds) override;

    Ref<SceneObject> uIGradient, uIGradientBlack;  ///< the gradients for day and night
    Ref<SceneObject> cloud, cloudBlack;            ///< decoration for day and night
    Ref<SceneObject> star;

private:
    struct Cloud {
        Ref<Sprite> sprite;
        int look = 1;  ///< number of its picture, from 1
    };
    /// How the clouds of one layer look and move.
    struct Layer {
        int number, looks;
        std::size_t count;
        float drift;   ///< distance per 1/60 second, to the right and up
        float drag;    ///< how much of the camera's movement the clouds follow, from 0 to 1
        Vec2 margin;   ///< how far clouds drift beyond the view before they are moved back
        Vec2 recycle;  ///< a cloud that reaches this x or this y is moved back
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
