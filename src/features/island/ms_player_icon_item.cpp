/*
 * Registers the `MSPlayerIconItem` component with the scene engine during static initialization.
 */
#include "features/island/ms_player_icon_item.h"

#include "engine/scene/register.h"

static const RegisterClass<MSPlayerIconItem> registration;
