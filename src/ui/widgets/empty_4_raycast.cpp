#include "ui/widgets/empty_4_raycast.h"

#include "engine/scene/register.h"

static const RegisterClass<Empty4Raycast> registration;
