#pragma once

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Camera;

/// Moves the camera of the board by touch.
class CameraGestureMgr : public Component {
public:
    static CameraGestureMgr* Instance() { return instance.Get(); }
    static constinit Event<void(Vec3)> Event_CameraMoved;  ///< by how much

    Ref<Camera> gameCamera;
    Ref<Camera> uiCamera;  ///< shows the windows

    void Init(float minOrthographicSize, Rect viewRange);  ///< for a map that was loaded
    Rect ViewRange() const { return viewRange; }           ///< where the camera may look
    float OrthographicSize() const;                        ///< half the height that the camera shows
    void ScaleCameraInstant(float newOrthographicSize);
    void MoveCameraInstant(Vec3 target);

    void Created() override { instance = this; }

    BOOST_DESCRIBE_CLASS(CameraGestureMgr, (Component), (gameCamera, uiCamera), (), ())

private:
    Rect viewRange;
    static constinit Ref<CameraGestureMgr> instance;
};
