/*
 * Pops up a small progress tip when the current alliance task has advanced far enough, and hides
 * it one second after it has grown to full size.
 */
#include "features/league/league_task_component.h"

#include "core/time/timer_mgr.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/league/league_model.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "ui/widgets/progress_bar.h"

template class RegisterClass<LeagueTaskComponent>;

void LeagueTaskComponent::Initialized() {
    LeagueModel::Event_OnTaskRefresh.Add(this, &LeagueTaskComponent::Follow);
}

void LeagueTaskComponent::Reset() {
    Object().SetActive(false);
    Follow(LeagueModel::CurTask(), LeagueModel::CurTask());
}

// Removes before adding, so `Reset` can pass the same task twice without subscribing to it twice.
void LeagueTaskComponent::Follow(const LeagueTaskPtr& old, const LeagueTaskPtr& next) {
    if (old) old->Event_OnChangeTaskCount.RemoveOwner(this);
    if (next) next->Event_OnChangeTaskCount.Add(this, &LeagueTaskComponent::ShowProgress);
}

void LeagueTaskComponent::ShowProgress(LeagueActivity_TaskData& task, int) {
    if (task.CurrentTipNeedValue() > static_cast<float>(task.CurrentCount())) return;
    // Stop the previous tip's timer and animation, or they could hide the new tip too early.
    hideTimer = {};
    KillTweens(Object());
    Object().SetActive(true);
    Object().SetLocalScale({0, 0, 0});
    taskTipText->SetText(task.TaskDes());
    taskTipBar->Show(task.CurrentCount(), task.totalCount);
    TweenScale(Object(), 1, 0.2f).OnComplete([tip = Ref(this)] {
        tip->hideTimer = TimerMgr::OpenOneTimerWithSecond(1, [tip](const std::any&) {
            // The component may be destroyed before the timer ends, so check the reference first.
            if (tip) tip->Object().SetActive(false);
        });
    });
}
