#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

class Camera;

/// Moves the camera of the board by touch.
class CameraGestureMgr : public Component {
public:
    static CameraGestureMgr* Instance() { return instance.Get(); }

    Ref<Camera> gameCamera;
    Ref<Camera> uiCamera;  ///< shows the windows

    float OrthographicSize() const;  ///< half the height that the camera shows
    void ScaleCameraInstant(float newOrthographicSize);
    void MoveCameraInstant(Vec3 target);

    void Created() override { instance = this; }

    BOOST_DESCRIBE_CLASS(CameraGestureMgr, (Component), (gameCamera, uiCamera), (), ())

private:
    static constinit Ref<CameraGestureMgr> instance;
};
