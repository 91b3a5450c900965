#pragma once

#include "config/rows/row_values.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Skeleton;

/// Draws rain, wind or night over the board: a layer fades in, then its particles appear.
class WeatherUICtrl : public Component {
public:
    /// If `keep` is true, skips the animation of the rain cloud.
    void ShowUI(WeatherEnum weather, bool keep);
    void Step(float seconds) override;

    Ref<AlphaGroup> rainLayer, windLayer, nightLayer;
    Ref<SceneObject> rainParticles, windParticles, nightParticles, snowLayer;
    Ref<Skeleton> rainCloud, sunshine;

private:
    WeatherEnum shown = WeatherEnum::Null;

    BOOST_DESCRIBE_CLASS(WeatherUICtrl, (Component),
                         (rainLayer, windLayer, nightLayer, rainParticles, windParticles, nightParticles, snowLayer,
                          rainCloud, sunshine),
                         (), ())
};
