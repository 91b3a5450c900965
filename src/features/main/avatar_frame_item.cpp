/*
 * Registers `AvatarFrameItem` with the engine during static initialization.
 */
#include "features/main/avatar_frame_item.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"

static const RegisterClass<AvatarFrameItem> registration;
