#include "map/board/camera_gesture_mgr.h"

#include "engine/draw/camera.h"
#include "engine/scene/register.h"

static const RegisterClass<CameraGestureMgr> registration;

constinit Ref<CameraGestureMgr> CameraGestureMgr::instance;
