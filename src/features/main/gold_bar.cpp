#include "features/main/gold_bar.h"

#include "engine/scene/register.h"

static const RegisterClass<GoldBar> registration;

void GoldBar::PlayFlyInAnimationFromUIElement(const Image&, int) {}
void GoldBar::PlayFlyInAnimationFromMap(const MapObject&, int) {}
