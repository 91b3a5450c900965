#pragma once

#include "engine/scene/component.h"

class Camera;

/// Moves the camera of the board by touch.
class CameraGestureMgr : public Component {
public:
    static CameraGestureMgr* Instance() { return instance.Get(); }

    Ref<Camera> gameCamera;

    void Created() override { instance = this; }

    BOOST_DESCRIBE_CLASS(CameraGestureMgr, (Component), (gameCamera), (), ())

private:
    static constinit Ref<CameraGestureMgr> instance;
};
