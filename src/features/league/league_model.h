#pragma once

#include "features/league/league_state.h"
#include "features/league/members/league_membership.h"
#include "features/league/tasks/league_activity_tasks.h"
#include "features/league/tasks/league_task_progress.h"
#include "features/league/technology/league_technology.h"

/// All data of the player's alliance, and the requests that change it.
class LeagueModel : public LeagueState,
                    public LeagueMembership,
                    public LeagueTechnology,
                    public LeagueActivityTasks,
                    public LeagueTaskProgress {};
