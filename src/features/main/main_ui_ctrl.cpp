#include "features/main/main_ui_ctrl.h"

#include "engine/scene/register.h"
#include "features/festival/month_main_contrl.h"

static const RegisterClass<MainUICtrl> registration;
