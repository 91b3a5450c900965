/*
 * Registers the class with the scene engine and defines its static instance.
 */
#include "assets/animations/anim_mgr.h"

#include "engine/scene/register.h"

static const RegisterClass<AnimMgr> registration;

constinit Ref<AnimMgr> AnimMgr::instance;
