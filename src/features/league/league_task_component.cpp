#include "features/league/league_task_component.h"

#include "engine/scene/register.h"

static const RegisterClass<LeagueTaskComponent> registration;
