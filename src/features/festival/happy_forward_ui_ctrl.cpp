/*
 * Registers the window class of the board through a static object.
 */
#include "features/festival/happy_forward_ui_ctrl.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"

static const RegisterClass<HappyForwardUICtrl> registration;
