#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Sprite;
enum class WeatherEnum : int;

/// The sky around the board: a gradient for day or night, stars, and two layers of clouds that drift over it for ever
/// and follow the camera at their own pace.
class SkyEffect : public Component {
public:
    static SkyEffect* Instance() { return instance.Get(); }
    static constexpr int CLOUD1_COUNT = 70, CLOUD2_COUNT = 10;

    void WeatherChange(WeatherEnum weather);

    void FirstStep() override;
    void Step(float seconds) override;

    Ref<SceneObject> uIGradient, uIGradientBlack;  ///< day and night
    Ref<SceneObject> cloud, cloudBlack;            ///< decoration for day and night
    Ref<SceneObject> star;

private:
    struct Cloud {
        Ref<Sprite> sprite;
        int look = 1;  ///< number of its picture
    };
    /// How the clouds of one layer look and move.
    struct Layer {
        int number, looks;
        std::size_t count;
        float drift;   ///< in each sixtieth of a second, to the right and up
        float drag;    ///< part of the camera's way that they go with it
        Vec2 margin;   ///< beyond the view, where they are taken back
        Vec2 recycle;  ///< from there on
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
