#include "assets/scenery/cloud_camera_mgr.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"

static const RegisterClass<CloudCameraMgr> registration;

constinit Ref<CloudCameraMgr> CloudCameraMgr::instance;
