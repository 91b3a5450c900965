#pragma once

#include "config/rows/row_values.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Skeleton;

/// Draws the weather between the board and the windows: a veil fades in, followed by the particles of rain, wind or
/// night.
class WeatherUICtrl : public Component {
public:
    /// `keep` is true if the same weather was shown before; its cloud then does not arrive again.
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
