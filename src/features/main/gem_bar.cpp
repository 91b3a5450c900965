/*
 * Registers the component that shows the player's gems with the scene system.
 */
#include "features/main/gem_bar.h"

#include "engine/scene/register.h"

static const RegisterClass<GemBar> registration;

void GemBar::PlayFlyInAnimationFromUIElement(const Image&, int) {}
void GemBar::PlayFlyInAnimationFromMap(const MapObject&, int) {}
