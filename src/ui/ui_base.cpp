/*
 * Registers UIBase, which adds no members of its own to BindableComponent.
 */
#include "ui/ui_base.h"

#include "engine/scene/register.h"

static const RegisterClass<UIBase> registration;
