/*
 * Registers the handbook's object type item with the engine through one static object.
 */
#include "features/handbook/handbook_object_type_item.h"

#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"

static const RegisterClass<Handbook_ObjectTypeItem> registration;
