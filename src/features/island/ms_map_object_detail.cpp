/*
 * Registers the `MSMapObjectDetail` component with the scene engine during static initialization.
 */
#include "features/island/ms_map_object_detail.h"

#include "engine/scene/register.h"

static const RegisterClass<MSMapObjectDetail> registration;
