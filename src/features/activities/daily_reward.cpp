#include "features/activities/daily_reward.h"

#include "engine/scene/register.h"

static const RegisterClass<DailyReward> registration;
