/*
 * Registers `ChapterItem` when the program starts, through one static object.
 */
#include "features/chapters/chapter_item.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

static const RegisterClass<ChapterItem> registration;
