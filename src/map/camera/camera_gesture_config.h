/*
 * Declares a component that holds six sliders and its own copies of two zoom bounds, which
 * `SetOrthographic` refreshes.
 */
#pragma once

#include "engine/scene/component.h"

class Canvas;
class Slider;

/// Sliders with which developers can adjust the camera. Not used at present.
class CameraGestureConfig : public Component {
public:
    void SetOrthographic();
    bool DisableGesture() const { return false; }

    float maxOrthographicSize = 5, minOrthographicSize = 1;
    Ref<Slider> orSlider, minorSlider, pinchSlider, pinchBackSlider, borderSlider, moveSlider;
    Ref<Canvas> canvas;

    void Created() override;

    // The fields are described by name, so renaming or removing one means changing this list too.
    BOOST_DESCRIBE_CLASS(CameraGestureConfig, (Component),
                         (maxOrthographicSize, minOrthographicSize, orSlider, minorSlider, pinchSlider, pinchBackSlider,
                          borderSlider, moveSlider, canvas),
                         (), ())
};
