#pragma once

#include "features/league/league_state.h"
#include "features/league/members/league_membership.h"
#include "features/league/tasks/league_activity_tasks.h"
#include "features/league/tasks/league_task_progress.h"
#include "features/league/technology/league_technology.h"

/// Joins everything that the client knows about the player's alliance. The data comes from the server's replies.
class LeagueModel : public LeagueState,
                    public LeagueMembership,
                    public LeagueTechnology,
                    public LeagueActivityTasks,
                    public LeagueTaskProgress {};
