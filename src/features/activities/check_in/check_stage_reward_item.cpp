#include "features/activities/check_in/check_stage_reward_item.h"

#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"

static const RegisterClass<CheckStageRewardItem> registration;
