#include "map/objects/widgets/move_tip.h"

#include "engine/scene/register.h"

static const RegisterClass<MoveTip> registration;
