#pragma once

#include "engine/scene/component.h"

class Camera;

/// The camera of the brick-breaker. It is only on during a game, and fits the field to the screen's aspect ratio.
class CameraFollow : public Component {
public:
    static constinit inline Ref<CameraFollow> instance;

    /// Switches this component and its camera on or off.
    void Switch(bool isOn);

    void Created() override;
    void Step(float seconds) override;

    Ref<Camera> worldCamera;
    float ScreenHeight = 0, ScreenWidth = 0;
    float proportionWH = 0;  ///< height divided by width

private:
    void FrameField();

    float presetSize = 0;

    BOOST_DESCRIBE_CLASS(CameraFollow, (Component), (), (), ())
};
