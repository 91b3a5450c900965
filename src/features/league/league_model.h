#pragma once

#include "features/league/league_state.h"
#include "features/league/members/league_membership.h"
#include "features/league/tasks/league_activity_tasks.h"
#include "features/league/tasks/league_task_progress.h"
#include "features/league/technology/league_technology.h"

/// The player's alliance. The server owns it; this mirrors what the replies carry.
class LeagueModel : public LeagueState,
                    public LeagueMembership,
                    public LeagueTechnology,
                    public LeagueActivityTasks,
                    public LeagueTaskProgress {};
