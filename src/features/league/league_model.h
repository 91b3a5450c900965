#pragma once

#include "features/league/league_state.h"
#include "features/league/members/league_membership.h"
#include "features/league/tasks/league_activity_tasks.h"
#include "features/league/tasks/league_task_progress.h"
#include "features/league/technology/league_technology.h"

/// The data of the player's alliance, its members, technologies and tasks, and the requests that change them. The
/// alliance's shop and boss fights have their own models.
class LeagueModel : public LeagueState,
                    public LeagueMembership,
                    public LeagueTechnology,
                    public LeagueActivityTasks,
                    public LeagueTaskProgress {};
