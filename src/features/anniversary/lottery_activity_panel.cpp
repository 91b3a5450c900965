/*
 * Registers the panel's component class during static initialization.
 */
#include "features/anniversary/lottery_activity_panel.h"

#include "engine/scene/register.h"

static const RegisterClass<LotteryActivityPanel> registration;
