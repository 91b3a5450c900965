#pragma once

#include "config/rows/row_values.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Skeleton;

/// The weather between the board and the windows: a veil that fades in, then what falls or flies through it.
class WeatherUICtrl : public Component {
public:
    /// A weather that is kept was there before, so its cloud doesn't arrive again.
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
