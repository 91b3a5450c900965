#include "map/board/camera_gesture_mgr.h"

#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"

static const RegisterClass<CameraGestureMgr> registration;

constinit Ref<CameraGestureMgr> CameraGestureMgr::instance;

float CameraGestureMgr::OrthographicSize() const {
    return gameCamera->HalfHeight();
}
void CameraGestureMgr::ScaleCameraInstant(float newOrthographicSize) {
    gameCamera->SetHalfHeight(newOrthographicSize);
}
void CameraGestureMgr::MoveCameraInstant(Vec3 target) {
    gameCamera->Object().SetPosition(target);
}
