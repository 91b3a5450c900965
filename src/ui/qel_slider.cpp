/*
 * Registers `QelSlider` as a component type through a static object.
 */
#include "ui/qel_slider.h"

#include "engine/scene/register.h"

static const RegisterClass<QelSlider> registration;
