#include "features/activities/check_in/novice_welfare_item.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"

static const RegisterClass<NoviceWelfareItem> registration;
