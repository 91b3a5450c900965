/*
 * Registers the `MSShopUICtrl` window with the scene engine during static initialization.
 */
#include "features/island/ms_shop_ui_ctrl.h"

#include "engine/scene/register.h"

static const RegisterClass<MSShopUICtrl> registration;
