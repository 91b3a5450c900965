/*
 * Registers the market's component class through a static object at startup.
 */
#include "features/activities/market_activity_ui.h"

#include "engine/scene/register.h"

static const RegisterClass<MarketActivityUI> registration;
