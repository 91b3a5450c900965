#include "account/anti_addiction_mgr.h"

#include "engine/scene/register.h"

static const RegisterClass<AntiAddictionMgr> registration;
