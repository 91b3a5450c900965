/*
 * Registers the `MSOrderItem` list row with the scene engine during static initialization.
 */
#include "features/island/ms_order_item.h"

#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

static const RegisterClass<MSOrderItem> registration;
