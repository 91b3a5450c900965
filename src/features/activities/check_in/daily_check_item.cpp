#include "features/activities/check_in/daily_check_item.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"

static const RegisterClass<DailyCheckItem> registration;
