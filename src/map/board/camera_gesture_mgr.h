#pragma once

#include "engine/scene/component.h"

class Camera;

/// Moves the camera of the board by touch.
class CameraGestureMgr : public Component {
public:
    static CameraGestureMgr* Instance() { return instance.Get(); }

    Ref<Camera> gameCamera;
    Ref<Camera> uiCamera;  ///< shows the windows

    void Created() override { instance = this; }

    BOOST_DESCRIBE_CLASS(CameraGestureMgr, (Component), (gameCamera, uiCamera), (), ())

private:
    static constinit Ref<CameraGestureMgr> instance;
};
