/*
 * Reads and sets the zoom and position of the game camera, without animation. `gameCamera` must be
 * set before these calls. Moves are announced by an event, zoom changes are not.
 */
#include "map/board/camera_gesture_mgr.h"

#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"

static const RegisterClass<CameraGestureMgr> registration;

constinit Ref<CameraGestureMgr> CameraGestureMgr::instance;
constinit Event<void(Vec3)> CameraGestureMgr::Event_CameraMoved;

float CameraGestureMgr::OrthographicSize() const {
    return gameCamera->HalfHeight();
}
void CameraGestureMgr::ScaleCameraInstant(float newOrthographicSize) {
    gameCamera->SetHalfHeight(newOrthographicSize);
}
void CameraGestureMgr::MoveCameraInstant(Vec3 target) {
    // Read before the move, because listeners get the shift, not the target: from x = 2 to x = 5
    // they receive 3.
    const Vec3 before = gameCamera->Object().Position();
    gameCamera->Object().SetPosition(target);
    Event_CameraMoved(target - before);
}
void CameraGestureMgr::Init(float, Rect range) {
    viewRange = range;
}
