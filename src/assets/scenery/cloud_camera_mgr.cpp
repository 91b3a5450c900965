/*
 * Registers the component and defines the reference that Created sets.
 */
#include "assets/scenery/cloud_camera_mgr.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<CloudCameraMgr>;

constinit Ref<CloudCameraMgr> CloudCameraMgr::instance;
