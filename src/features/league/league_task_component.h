#pragma once

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"
#include "features/league/tasks/league_activity_task_data.h"

class Label;
class ProgressBar;

/// Shows the progress of the player's alliance task on the main screen, usually each time another tenth of the task is
/// done.
class LeagueTaskComponent : public Component {
public:
    void Initialized();
    void Reset();  ///< call this each time the main screen is shown

    Ref<Label> taskTipText;
    Ref<ProgressBar> taskTipBar;

private:
    void Follow(const LeagueTaskPtr& old, const LeagueTaskPtr& next);
    void ShowProgress(LeagueActivity_TaskData& task, int change);

    OwnedTimer hideTimer;

    BOOST_DESCRIBE_CLASS(LeagueTaskComponent, (Component), (taskTipText, taskTipBar), (), ())
};
