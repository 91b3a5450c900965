/*
 * Shows the activity's tab, which switches between a view with tasks and points and a view with a
 * countdown, depending on whether the player can take part. `Initialize` connects the handlers,
 * and `Show` or `RefreshUI` fills in the values. The state itself stays in `LeagueModel`: clicks
 * turn into calls to it or open other windows, and its events bring the changes back to the views.
 * The two ranking buttons work through their own models, which unlock them by events.
 */
#include "features/league/tasks/league_activity_task_panel.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/league_rows.h"
#include "core/time/owned_timer.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/league_model.h"
#include "features/league/league_view.h"
#include "features/league/rankings/league_points_ranking_model.h"
#include "features/league/single_contribution_ranking_model.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "features/league/tasks/league_task_dialogs.h"
#include "features/league/tasks/league_total_score.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/tip_fly.h"
#include "ui/notices/tip_fly_message.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueActivityTask_Item>;
template class RegisterClass<LeagueActivityTaskPanel_ActivityStart>;
template class RegisterClass<LeagueActivityTaskPanel_ActivityEnd>;
template class RegisterClass<LeagueActivityTaskPanel>;

using ActivityStart = LeagueActivityTaskPanel_ActivityStart;
using ActivityEnd = LeagueActivityTaskPanel_ActivityEnd;

namespace {

void ExplainActivity() {
    constexpr int kTitle = 33000024, kContent = 33000025;
    Debug::Log("展示活动说明UI");
    Explain(kTitle, kContent);
}

// The label keeps the pointer and reads the timer through it, so a timer that is assigned anew
// later is picked up. The timer therefore has to outlive the label.
void FollowTimer(CountdownLabel& label, const OwnedTimer* timer) {
    label.SetWording(&LeagueModel::GetTimerText);
    label.Follow([timer] { return SecondsLeftOn(*timer); });
}

void OpenOffer(const LeagueTaskPtr& task) {
    // The offers may still be on the screen after the activity has been closed, so the state is
    // checked again at the click.
    if (!LeagueModel::ActivityTaskIsOpen) return;
    Debug::Log("弹出领取任务UI");
    UIMgr::ShowUI("LeagueActivityTaskReceiveUI", task);
}

void ShowOwnStage() {
    Debug::Log("展示阶段奖励");
    LeagueActivityStageRewardShowUICtrl::Open(LeagueActivityStageRewardShowUIType::Score, 0);
    TDGAModel::UserDefineEvent(SelfEvent::LeagueTask_Click_SingleBox_OpenRewardMessage, "");
}

void ScaleTo(SceneObject& object, float scale) {
    // Another refresh may come within the 0.2 seconds of the last one. Stopping the earlier tween
    // keeps two of them from pulling the scale towards different targets.
    KillTweens(object);
    TweenScale(object, scale, 0.2f);
}

TipFlyMessage PointsFlying(const SceneObject& from, const SceneObject& to) {
    TipFlyMessage flight;
    flight.iconName = "league_acitivity_task_icon_scroe";
    flight.count = 1;
    flight.startPos = from.Position();
    flight.endPos = to.Position();
    return flight;
}

}  // namespace

void LeagueActivityTask_Item::Show(const LeagueTaskPtr& task) {
    pointsText->SetText(TextOf(task->rewardPointCount));
    ShowPictureIfAny(*taskIcon, task->TargetSprite());
}

// --- while the activity runs

void ActivityStart::Initialize() {
    totalScore->Initialize();
    offers.OnClick(&LeagueActivityTask_Item::taskButton, &OpenOffer);
    offers.Bind(*offerList);
    curTaskButton->clicked.Add(this, &ActivityStart::OnCurTaskButtonClick);
    receiveButton->clicked.Add(this, &ActivityStart::OnReceiveButtonClick);
    scoreStageButton->clicked.Add(&ShowOwnStage);
    helpButton->clicked.Add(&ExplainActivity);
    taskHint->SetWording(&LeagueTaskDialog::WhenToChoose);
    // `SetCurTask` raises this event before it stores the new task, so the task has to come from
    // the argument. `CurTask` would still return the old one here.
    LeagueModel::Event_OnTaskRefresh.Add(
        {this, [this](const LeagueTaskPtr&, const LeagueTaskPtr& next) { RefreshCurTask(next); }});
    // The answer to an acceptance brings new offers even if another member was faster, so the
    // whole view is filled again and not just the current task.
    LeagueModel::Event_OnAllTaskRefresh.Add(this, &ActivityStart::Show);
    LeagueModel::Event_CurTaskFinish.Add(this, &ActivityStart::Show);
    LeagueModel::Event_ActivityScoreChanged.Add(this, &ActivityStart::RefreshScore);
}

void ActivityStart::Show() {
    offers.Show(LeagueModel::AllTaskData());
    const LeagueTaskPtr task = LeagueModel::CurTask();
    // An incomplete task without a running timer has used up its time and is ended here. A
    // completed task is kept, so that its reward can still be received.
    if (task && !task->isCompleted && !TimerMgr::IsTimerOpen(LeagueModel::ActivityCurTaskTimer))
        LeagueModel::RequestServerTaskTimeOut();
    // Reads the task again, because the request above may have removed it while the local variable
    // still holds it.
    RefreshCurTask(LeagueModel::CurTask());
    RefreshScore();
    totalScore->ShowUI();
    FollowTimer(*activityTime, &LeagueModel::AcitivtyTaskLeagueActivityOverTimer);
    FollowTimer(*taskTime, &LeagueModel::ActivityCurTaskTimer);
}

void ActivityStart::RefreshCurTask(const LeagueTaskPtr& task) {
    // The two areas replace each other by scale: one grows to 1 while the other shrinks to 0.
    ScaleTo(*curTaskArea, task ? 1 : 0);
    ScaleTo(*rolePicture, task ? 0 : 1);
    // Without a task, the hint counts down the cooldown that follows giving up a task. The icon
    // and buttons keep their last content, which may still be visible while the area shrinks.
    if (!task) return taskHint->Follow([] { return SecondsLeftOn(LeagueModel::ActivityTaskCancelTimer); });
    runningMark->SetActive(!task->isCompleted);
    receiveButton->Object().SetActive(task->isCompleted);
    ShowPictureIfAny(*curTaskIcon, task->TargetSprite());
}

void ActivityStart::RefreshScore() {
    constexpr int kOfStage = 33000011;
    const int score = LeagueModel::ActivityTaskScore;
    // The stage is the next one to receive, so it ends up one past the last. With 5 stages, a
    // value of 6 hides the button, fills the slider and leaves only the points in the text.
    const bool hasStage = LeagueModel::ActivityTaskRewardStage <= LeagueModel::StageMaxCount;
    scoreStageButton->Object().SetActive(hasStage);
    if (!hasStage) {
        scoreSlider->SetValueWithOutAnimation(1);
        return scoreText->SetText(TextOf(score));
    }
    const int needed = LeagueModel::CurActivityTaskStageTableData()->achievePoint;
    scoreSlider->SetValue(LeagueView::Share(score, needed));
    scoreText->SetText(LeagueView::Text(kOfStage, score, needed));
}

void ActivityStart::OnCurTaskButtonClick() {
    const LeagueTaskPtr task = LeagueModel::CurTask();
    if (!task || !LeagueModel::ActivityTaskIsOpen) return;
    // Once the task is complete, a click on the task itself works like the receive button.
    if (task->isCompleted) return OnReceiveButtonClick();
    UIMgr::ShowUI("LeagueActivityTaskRuningUI", task);
}

void ActivityStart::OnReceiveButtonClick() {
    if (!LeagueModel::CurTask() || !LeagueModel::ActivityTaskIsOpen) return;
    Debug::Log("领取当前任务奖励按钮");
    // This adds the points on the client at once, so the flights below start without waiting for
    // the server's answer.
    LeagueModel::RequestServerReceiveReward();
    AnimMgr::PlayTipFlyAnimation(PointsFlying(receiveButton->Object(), *scoreIcon));
    // The same points count for the player and for the alliance, so a second icon flies to the
    // alliance's total.
    TipFlyMessage toLeague = PointsFlying(receiveButton->Object(), totalScore->totalIconButton->Object());
    // the player may have closed the window meanwhile
    toLeague.callback = [bar = totalScore](TipFly&) {
        if (bar->IsOn()) bar->ShowTotalScoreTip();
    };
    AnimMgr::PlayTipFlyAnimation(toLeague);
}

// --- while the player cannot take part

void ActivityEnd::Initialize() {
    totalScore->Initialize();
    helpButton->clicked.Add([] {
        ExplainActivity();
        TDGAModel::UserDefineEvent(SelfEvent::LeagueTask_Click_Check_TaskMessage, "");
    });
}

void ActivityEnd::Show() {
    totalScore->ShowUI();
    // This is the timer that the other view uses too. While the activity is closed, it runs to the
    // end time of the whole reply and not to the end of the event's day.
    FollowTimer(*nextActivityTime, &LeagueModel::AcitivtyTaskLeagueActivityOverTimer);
}

// --- the tab

void LeagueActivityTaskPanel::Initialize() {
    activityStart->Initialize();
    activityEnd->Initialize();
    leagueRankButton->clicked.Add(this, &LeagueActivityTaskPanel::OnLeagueRankButtonClick);
    scoreRankButton->clicked.Add(this, &LeagueActivityTaskPanel::OnScoreRankButtonClick);
    LeagueModel::Event_ActivityDataRefresh.Add(this, &LeagueActivityTaskPanel::RefreshUI);
    LeaguePointsRankingModel::Event_ActivationLeagueRankButton.Add(
        {this, [this] { leagueRankButton->SetInteractable(true); }});
    // The event is raised after a failed request as well. Otherwise the button, which is locked at
    // the click, would stay locked.
    SingleContributionRankingModel::Event_ActivationScoreRankButton.Add(
        {this, [this] { scoreRankButton->SetInteractable(true); }});
}

void LeagueActivityTaskPanel::RefreshUI() {
    // The event that leads here also arrives while the window is closed. Going on would let `Show`
    // end an expired task and raise its message outside the window.
    if (!UIMgr::IsOpen("LeagueUI")) return;
    // The mask covers the random wait between the end of the activity and the request for its
    // result.
    settlementMask->SetActive(TimerMgr::IsTimerOpen(LeagueModel::ActivitySettleMentDealy));
    activityStart->Object().SetActive(LeagueModel::ActivityTaskIsOpen);
    activityEnd->Object().SetActive(!LeagueModel::ActivityTaskIsOpen);
    if (LeagueModel::ActivityTaskIsOpen) return activityStart->Show();
    activityEnd->Show();
}

void LeagueActivityTaskPanel::OnLeagueRankButtonClick() {
    leagueRankButton->SetInteractable(false);
    LeaguePointsRankingModel::ReqeustLeagueRankData();
}

void LeagueActivityTaskPanel::OnScoreRankButtonClick() {
    // Locked until the answer arrives, so that repeated clicks do not send further requests.
    scoreRankButton->SetInteractable(false);
    // Has to be set before the call, which reads the flag at once to choose how to send the
    // request. The callback reads it again to decide whether to open the window.
    SingleContributionRankingModel::isShowUI = true;
    SingleContributionRankingModel::ReqeustLeagueRankData();
}
