#include "features/festival/month_main_contrl.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "features/festival/monthly_activity_model.h"

static const RegisterClass<MonthMainContrl> registration;
