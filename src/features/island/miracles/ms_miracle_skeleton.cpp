#include "features/island/miracles/ms_miracle_skeleton.h"

#include "engine/scene/register.h"

static const RegisterClass<MSMiracleSkeleton> registration;
