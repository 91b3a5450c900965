#pragma once

#include "engine/scene/component.h"

class Camera;

/// The brick-breaker's own camera. It is off outside a game, and frames the field for the screen's shape.
class CameraFollow : public Component {
public:
    static constinit inline Ref<CameraFollow> instance;

    /// Switches this component and its camera.
    void Switch(bool isOn);

    void Created() override;
    void Step(float seconds) override;

    Ref<Camera> worldCamera;
    float ScreenHeight = 0, ScreenWidth = 0;
    float proportionWH = 0;  ///< height to width

private:
    void FrameField();

    float presetSize = 0;

    BOOST_DESCRIBE_CLASS(CameraFollow, (Component), (), (), ())
};
