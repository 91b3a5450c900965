/*
 * Registers a component that holds a sprite and adds no behaviour.
 */
#include "map/objects/widgets/sprite_icon_item.h"

#include "engine/draw/sprite.h"
#include "engine/scene/register.h"

template class RegisterClass<SpriteIconItem>;
