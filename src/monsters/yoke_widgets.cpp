/*
 * Registers the two bond widgets with the engine through static objects, before `main` uses them.
 */
#include "monsters/yoke_widgets.h"

#include "engine/scene/register.h"

static const RegisterClass<YokeButtonItem> buttonRegistration;
static const RegisterClass<YokeDetailItem> rowRegistration;

void YokeButtonItem::RefreshUI(int) {}                           // STUB
void YokeDetailItem::Refresh(const YokeBonusGameData&, bool) {}  // STUB
