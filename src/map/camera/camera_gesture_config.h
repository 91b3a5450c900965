#pragma once

#include "engine/scene/component.h"

class Canvas;
class Slider;

/// Not used at present. Lets developers adjust the behaviour of the camera with sliders. Each slider has a label among
/// its children for its caption. The game's own limits are in `CameraGestureMgr`.
class CameraGestureConfig : public Component {
public:
    void SetOrthographic();
    bool DisableGesture() const { return false; }

    float maxOrthographicSize = 5, minOrthographicSize = 1;
    Ref<Slider> orSlider, minorSlider, pinchSlider, pinchBackSlider, borderSlider, moveSlider;
    Ref<Canvas> canvas;

    void Created() override;

    BOOST_DESCRIBE_CLASS(CameraGestureConfig, (Component),
                         (maxOrthographicSize, minOrthographicSize, orSlider, minorSlider, pinchSlider, pinchBackSlider,
                          borderSlider, moveSlider, canvas),
                         (), ())
};
