/*
 * Registers the slider component with the engine's scene system through a static object.
 */
#include "features/festival/exchange_activity_item_slider.h"

#include "engine/scene/register.h"

static const RegisterClass<ExchangeActivityItemSlider> registration;

void ExchangeActivityItemSlider::Refresh(int, int) {}  // STUB
