#pragma once

#include "engine/scene/component.h"
#include "features/league/tasks/league_activity_task_data.h"

class Label;
class ProgressBar;

/// Tells on the main screen how far the alliance's task has come, each time it passes a tenth or a step.
class LeagueTaskComponent : public Component {
public:
    void Initialized();
    void Reset();  ///< at each show of the main screen

    Ref<Label> taskTipText;
    Ref<ProgressBar> taskTipBar;

private:
    void Follow(const LeagueTaskPtr& old, const LeagueTaskPtr& next);
    void ShowProgress(LeagueActivity_TaskData& task, int change);

    int hideTimer = 0;

    BOOST_DESCRIBE_CLASS(LeagueTaskComponent, (Component), (taskTipText, taskTipBar), (), ())
};
