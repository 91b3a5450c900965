/*
 * Registers the atlas component, which adds no behaviour of its own.
 */
#include "assets/ui_sprite_atlas.h"

#include "engine/scene/register.h"

static const RegisterClass<UISpriteAtlas> registration;
