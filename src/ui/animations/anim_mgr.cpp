/*
 * Registers the component and defines the static reference that `Created` sets.
 */
#include "ui/animations/anim_mgr.h"

#include "engine/scene/register.h"

template class RegisterClass<AnimMgr>;

constinit Ref<AnimMgr> AnimMgr::instance;
