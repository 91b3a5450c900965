/*
 * Registers both component types by instantiating `RegisterClass` for each.
 */
#include "core/scene/tag.h"

#include "engine/scene/register.h"

template class RegisterClass<Tag>;
template class RegisterClass<BaseCustomTile>;
