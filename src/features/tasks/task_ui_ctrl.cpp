/*
 * Fills the task cards when the window opens and moves each card on when its task is completed.
 * RefreshTaskData looks up the successors and queues them in the column given by their `showPos`;
 * PlayRefreshTaskAnimation then plays one queue entry at a time. An entry stays at the front of
 * its queue until the callback of its animation removes it, and `isPlaying` keeps a second
 * animation off the same card meanwhile.
 */
#include "features/tasks/task_ui_ctrl.h"

#include "config/rows/chapter_rows.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/input/pointer.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_item.h"
#include "features/tasks/task_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/click_to_collect_tip.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/pools/component_pool.h"

template class RegisterClass<TaskUICtrl>;

namespace {
void Skip(TaskItem& card) {
    // Without enough gems for `skipNeed` the task stays as it is.
    if (HasGemsOrSaysSo(card.Data()->TableData()->skipNeed)) TaskModel::CompleteTaskWithDiamond(*card.Data());
}

/// Shows a hint that trophy balls can be tapped, once on each device.
void PointAtFirstBalls() {
    constexpr int kTap = 22900003;
    if (!IsIn(GameState::MainSceneMode) || PlayerProfile::LoadFristGetTrophyBall() != 0) return;
    const auto balls = MapMgr::entityMapObjectDic().find(TaskUICtrl::TROPHY_BALL_ID);
    // Returning here leaves the saved mark at 0, so the hint gets another chance the next time the
    // window is closed with balls on the map.
    if (balls == MapMgr::entityMapObjectDic().end() || balls->second.empty()) return;
    for (MapObject* ball : balls->second) {
        ball->ShowTipText(L10NMgr::GetText(kTap), SenceTipEnum::TextAndIcon);
    }
    PlayerProfile::SaveFristGetTrophyBall(1);
}
}  // namespace

void TaskUICtrl::OnCreate() {
    closeButton->clicked.Add(&PointAtFirstBalls);
    // A completed task changes only the star count here. Its card moves on through
    // Event_OnRefreshItem.
    TaskModel::Event_OneTaskCompleted.Add({this, [this](TaskGameData&) { RefreshStars(); }});
    for (const Ref<TaskItem>& card : taskItemList) {
        card->Event_OnRefreshItem.Add(this, &TaskUICtrl::OnRefreshItem);
        card->Event_OnTaskItemHelpButtonClick.Add(this, &TaskUICtrl::OnHelpButtonClick);
        card->Event_OnTaskItemSkipButtonClick.Add(&Skip);
    }
}

void TaskUICtrl::OnShow() {
    UIBase::OnShow();
    for (Column& column : columns) {
        // Stop the old animation before its queue is emptied: its callback calls `pop_front`,
        // which is undefined on an empty deque.
        column.animation.Kill();
        column = {};
    }
    const auto taskDataList = TaskModel::CurrentTaskList();
    RefreshStars();
    taskHelpBG->SetActive(false);
    for (std::size_t i = 0; i < taskItemList.size(); ++i) {
        // With two current tasks, cards 0 and 1 are shown and card 2 is hidden.
        taskItemList[i]->Object().SetActive(i < taskDataList.size());
        if (i >= taskDataList.size()) {
            Debug::Log("要么存在3个任务，要么没有任务，出错了，你懂的");
            continue;
        }
        taskItemList[i]->SetData(taskDataList[i]);
        // The card has been given the completed task first, so the player sees that one before the
        // animation brings in its successor.
        RefreshTaskData(taskDataList[i]);
    }
    PlayRefreshTaskAnimations();
    title->Object().SetActive(IsIn(GameState::EventTemplate));
    taskStar->Object().SetActive(!IsIn(GameState::EventTemplate));
}

void TaskUICtrl::RefreshStars() {
    taskStar->SetText(Format("{0}/{1}", PlayerModel::Data().TaskStar(), PlayerModel::TotalTaskStar()));
}

/// Replaces a completed task by the next one, and repeats this if the next task is complete too. Queues each new task
/// for the animation of its card.
void TaskUICtrl::RefreshTaskData(std::shared_ptr<TaskGameData> task) {
    // If A is complete, its successor B is complete too and C is not, the queue receives B and
    // then C, and the card plays two animations.
    while (task && task->AwaitsSuccessor()) {
        task = TaskModel::RefreshTheTask(*task);
        // Without a successor nothing is queued, and the card keeps the task it shows.
        if (!task) return;
        // `showPos` counts from 1. A value of 0 turns into -1 and then into a huge unsigned
        // number, so the range check below catches it as well.
        const auto index = static_cast<std::size_t>(task->TableData()->showPos - 1);
        if (index < columns.size()) {
            columns[index].animationList.push_back(task);
        } else {
            Debug::LogError("未知的任务投放口");
        }
    }
}

void TaskUICtrl::OnRefreshItem(TaskItem& card) {
    RefreshTaskData(card.Data());
    PlayRefreshTaskAnimations();
}

void TaskUICtrl::PlayRefreshTaskAnimations() {
    for (std::size_t index = 0; index < columns.size(); ++index) PlayRefreshTaskAnimation(index);
}

void TaskUICtrl::PlayRefreshTaskAnimation(std::size_t index) {
    Column& column = columns[index];
    // Makes the call harmless for a busy or idle column, which lets PlayRefreshTaskAnimations
    // simply try them all.
    if (column.isPlaying || column.animationList.empty()) return;
    column.isPlaying = true;
    TaskItem& card = *taskItemList.at(index);
    // Captures the index and looks the column up again when the animation ends. It clears
    // `isPlaying` before the last call, which would otherwise return at once and leave the rest of
    // the queue waiting.
    const auto playNext = [this, index] {
        columns[index].isPlaying = false;
        columns[index].animationList.pop_front();
        // replace the new task too if it was completed during the animation
        if (columns[index].animationList.empty()) RefreshTaskData(taskItemList.at(index)->Data());
        PlayRefreshTaskAnimation(index);
    };
    column.animation = AnimMgr::PlayRefreshTaskAnimation(card, column.animationList.front(), card.ProgreeTime(),
                                                         *taskStarImage, playNext);
}

void TaskUICtrl::OnHelpButtonClick(TaskItem& card) {
    taskHelp->SetText(L10NMgr::GetText(card.Data()->TableData()->helpText));
    taskHelpBG->SetPosition(card.helpButton->Object().Position());
    taskHelpBG->SetActive(true);
}

void TaskUICtrl::Step(float) {
    // The help disappears as soon as the pointer is held down anywhere, not only on the help
    // itself.
    if (PrimaryPointer::IsHeld()) taskHelpBG->SetActive(false);
}
