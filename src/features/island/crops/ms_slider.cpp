#include "features/island/crops/ms_slider.h"

#include "engine/scene/register.h"

static const RegisterClass<MSSlider> registration;

void MSSlider::Init(int, int) {}  // STUB
