#include "features/anniversary/anniversary_shop_ctrl.h"

#include "engine/scene/register.h"

static const RegisterClass<AnniversaryShopCtrl> registration;
