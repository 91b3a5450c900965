#include "core/scene/tag.h"

#include "engine/scene/register.h"

static const RegisterClass<Tag> tag;
static const RegisterClass<BaseCustomTile> tile;
