/*
 * Fills the dialogs for accepting, following and giving up an alliance task, and the one that
 * shows a reward stage. OnCreate connects buttons and LeagueModel events, and OnShow of the task
 * dialogs then supplies the task, so a listener may run while no task is set. Scores and timers
 * are read from LeagueModel. Accepting or giving up a task calls a LeagueModel request and hides
 * the window without waiting for the reply.
 */
#include "features/league/tasks/league_task_dialogs.h"

#include "config/rows/league_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/league_model.h"
#include "features/league/league_timers.h"
#include "features/league/league_view.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "ui/rewards/reward_row.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueTaskDialog>;
template class RegisterClass<LeagueActivityReceiveTaskUICtrl>;
template class RegisterClass<LeagueActivityTaskRuningUICtrl>;
template class RegisterClass<LeagueActivityTaskCancelUICtrl>;
template class RegisterClass<LeagueActivityStageRewardShowUICtrl>;

namespace {

// The listeners stay subscribed while the window is closed, so each checks that the window still
// exists and is open before hiding it.
void CloseAt(UIBase& window, std::initializer_list<Event<void()>*> events) {
    for (auto* event : events) {
        event->Add([dialog = Ref(&window)] {
            if (dialog && UIMgr::IsOpen(dialog->Name())) dialog->Hide();
        });
    }
}

void CloseWithTask(UIBase& window) {
    CloseAt(window, {&LeagueModel::Event_ActivityTimerOver, &LeagueModel::Event_CurTaskTimeOut,
                     &LeagueModel::Event_ActivityTaskCancel, &LeagueModel::Event_CurTaskFinish});
}

}  // namespace

// Zero and negative seconds both give the text for choosing now. It is static and takes only the
// seconds, so a CountdownLabel can use it as its wording.
std::string LeagueTaskDialog::WhenToChoose(int seconds) {
    constexpr int kChooseNow = 92800026, kNextTaskIn = 33000034;
    if (seconds <= 0) return L10NMgr::GetText(kChooseNow);
    return LeagueView::Text(kNextTaskIn, LeagueModel::GetTimerText(seconds));
}

// Needs `task` to be set. The caller passes the progress because a task on offer shows 0 and the
// current task its own count. The time written here is the full limit, not the time left.
void LeagueTaskDialog::ShowTask(int progress) {
    title->SetText(L10NMgr::GetText(task->tableData->name));
    describeText->SetText(task->TaskDes());
    pointsText->SetText(TextOf(task->rewardPointCount));
    timeText->SetText(LeagueModel::GetTimerText(task->tableData->limitTime));
    ShowPictureIfAny(*taskIcon, task->TargetSprite());
    progressBar->Show(progress, task->totalCount);
}

// --- a task on offer

void LeagueActivityReceiveTaskUICtrl::OnCreate() {
    acceptButton->clicked.Add(this, &LeagueActivityReceiveTaskUICtrl::OnAcceptButtonClick);
    cooldownLabel->SetWording(&WhenToChoose);
    CloseAt(*this, {&LeagueModel::Event_ActivityTimerOver});
    LeagueModel::Event_CurTaskTimeOut.Add(this, &LeagueActivityReceiveTaskUICtrl::RefreshUI);
    LeagueModel::Event_ActivityTaskCancel.Add(this, &LeagueActivityReceiveTaskUICtrl::RefreshUI);
}

void LeagueActivityReceiveTaskUICtrl::OnShow(const std::any& param) {
    UIBase::OnShow(param);
    task = std::any_cast<LeagueTaskPtr>(param);
    RefreshUI();
}

void LeagueActivityReceiveTaskUICtrl::RefreshUI() {
    // The listeners added in OnCreate can call this before OnShow has set a task.
    if (!task) return;
    ShowTask(0);
    // Exactly one of the three objects is shown. The wait comes first: while its timer runs, the
    // label and the button stay hidden, even with a current task.
    const bool mustWait = TimerMgr::IsTimerOpen(LeagueModel::ActivityTaskCancelTimer);
    haveTaskLabel->SetActive(!mustWait && LeagueModel::CurTask());
    acceptButton->Object().SetActive(!mustWait && !LeagueModel::CurTask());
    cooldownLabel->Object().SetActive(mustWait);
    cooldownLabel->Follow([] { return SecondsLeftOn(LeagueModel::ActivityTaskCancelTimer); });
}

void LeagueActivityReceiveTaskUICtrl::OnAcceptButtonClick() {
    LeagueModel::RequestServerReceiveTask(task);
    Hide();
}

// --- the current task

void LeagueActivityTaskRuningUICtrl::OnCreate() {
    giveUpButton->clicked.Add({this, [this] {
                                   UIMgr::ShowUI("LeagueActivityTaskCancelUI");
                                   Hide();
                               }});
    timeText->Object().Get<CountdownLabel>()->SetWording(&LeagueModel::GetTimerText);
    CloseWithTask(*this);
    // Data from the server replaces the task object, so show the new one.
    LeagueModel::Event_OnTaskRefresh.Add({this, [this](const LeagueTaskPtr&, const LeagueTaskPtr& next) {
                                              // The event comes before the replacement, so
                                              // CurTask() would still return the old task here.
                                              // `task` is null while the dialog is hidden, and
                                              // then nothing must be subscribed.
                                              if (task && next) Follow(next);
                                          }});
}

void LeagueActivityTaskRuningUICtrl::OnShow(const std::any& param) {
    UIBase::OnShow(param);
    Follow(std::any_cast<LeagueTaskPtr>(param));
    ShowTask(task->CurrentCount());
    // The countdown uses the label that ShowTask has just filled with the full limit, so it starts
    // afterwards. Without a running timer the limit stays as the text.
    if (!TimerMgr::IsTimerOpen(LeagueModel::ActivityCurTaskTimer)) return;
    timeText->Object().Get<CountdownLabel>()->Follow([] { return SecondsLeftOn(LeagueModel::ActivityCurTaskTimer); });
}

void LeagueActivityTaskRuningUICtrl::OnHide() {
    Follow(nullptr);
    UIBase::OnHide();
}

// Moves the progress listener from the old task to the new one. Removing comes first, so following
// the same task twice leaves one listener. Null only unsubscribes.
void LeagueActivityTaskRuningUICtrl::Follow(const LeagueTaskPtr& next) {
    if (task) task->Event_OnChangeTaskCount.RemoveOwner(this);
    task = next;
    if (!task) return;
    task->Event_OnChangeTaskCount.Add({this, [this](LeagueActivity_TaskData& changed, int) {
                                           progressBar->Show(changed.CurrentCount(), changed.totalCount);
                                       }});
}

// --- giving up the task

void LeagueActivityTaskCancelUICtrl::OnCreate() {
    constexpr int kThenWait = 33000045;
    contentText->SetText(LeagueView::Text(kThenWait, LeagueModel::GetTimerText(LeagueModel::ActivityTaskCancelCD())));
    confirmButton->clicked.Add({this, [this] {
                                    LeagueModel::RequestGiveUpTask();
                                    Hide();
                                }});
    CloseWithTask(*this);
}

void LeagueActivityTaskCancelUICtrl::OnShow() {
    UIBase::OnShow();
    // Read on each showing because the task may differ from last time, while the waiting time is
    // set at creation.
    if (const auto& task = LeagueModel::CurTask()) title->SetText(L10NMgr::GetText(task->tableData->name));
}

// --- a reward stage

void LeagueActivityStageRewardShowUICtrl::Open(LeagueActivityStageRewardShowUIType type, int stage) {
    if (auto* window = UIMgr::ShowUI<LeagueActivityStageRewardShowUICtrl>("LeagueActivityStageRewardShowUI"))
        window->RefreshUI(type, stage);
}

// `stage` picks the row only for LeagueScore. For Score the row is the player's next stage,
// whatever number is passed.
void LeagueActivityStageRewardShowUICtrl::RefreshUI(LeagueActivityStageRewardShowUIType type, int stage) {
    struct Wording {
        int title, contentTitle, content, progress, reward;
    };
    constexpr Wording kOfLeague{33000047, 33000048, 33000049, 33000050, 33000052},
        kOfPlayer{33000053, 33000054, 33000055, 33000056, 33000058};
    // Generic because the two row types differ but both have achievePoint and ItemList. Without a
    // row the window keeps its earlier contents. With 120 points of 300, the text reads 120/300,
    // with the 300 coloured.
    const auto show = [this](const Wording& wording, int points, const auto& row) {
        if (!row) return;
        title->SetText(L10NMgr::GetText(wording.title));
        contentTitle->SetText(L10NMgr::GetText(wording.contentTitle));
        contentText->SetText(L10NMgr::GetText(wording.content));
        progressLabel->SetText(L10NMgr::GetText(wording.progress));
        rewardLabel->SetText(L10NMgr::GetText(wording.reward));
        progressBar->Show(points, row->achievePoint);
        progressBar->barText->SetText(Format("{0}/<color=#edc44c>{1}</color>", points, row->achievePoint));
        rewards->ShowPairs(row->ItemList);
    };
    if (type == LeagueActivityStageRewardShowUIType::LeagueScore) {
        show(kOfLeague, LeagueModel::LeagueTotalScore, TableDataMgr::GetSingleLeagueGroupRewardData(stage));
    } else {
        show(kOfPlayer, LeagueModel::ActivityTaskScore, LeagueModel::CurActivityTaskStageTableData());
    }
}
