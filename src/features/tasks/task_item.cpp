/*
 * Binds a card to one task and redraws it when the task changes. `SetData` moves the subscriptions
 * from the old task to the new one and draws the whole card; from then on, count events redraw the
 * bar and completion redraws the status. A completed task is not swapped at once: `TaskCompleted`
 * sets `canRefresh`, and the next `Step` raises the request. The click and refresh handlers use
 * `data` unchecked, so `SetData` must come first, with a task that is not null.
 */
#include "features/tasks/task_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "map/board/map_kind.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<TaskItem>;

static constexpr float kFullBarSeconds = 0.8f;

void TaskItem::Created() {
    skipButton->clicked.Add({this, [this] {
                                 RefreshStatus();  // the task may have become worthless while the window was open
                                 if (skipButton->Object().IsActive()) Event_OnTaskItemSkipButtonClick(*this);
                             }});
    helpButton->clicked.Add({this, [this] { Event_OnTaskItemHelpButtonClick(*this); }});
    progressSlider->SetTotalTime(kFullBarSeconds);
}

void TaskItem::SetData(std::shared_ptr<TaskGameData> task) {
    if (data) {
        // Otherwise the old task, which others may still hold, would go on redrawing a card that
        // shows another task.
        data->Event_OnChangeTaskCount.RemoveOwner(this);
        data->Event_OnCompleteTask.RemoveOwner(this);
    }
    // A request left over from the old task must not replace the new one.
    canRefresh = false;
    data = std::move(task);
    data->Event_OnChangeTaskCount.Add({this, [this](TaskGameData&, int) { RefreshCount(); }});
    data->Event_OnCompleteTask.Add(this, &TaskItem::TaskCompleted);

    ResetLayout();
    helpButton->Object().SetActive(data->TableData()->helpText != 0);
    UIUtil::SetSpritePreserveAspectAndSize(*taskImage, data->TargetSprite(), {120, 120});
    taskdescribe->SetText(data->TaskDes());
    UIUtil::SetSpritePreserveAspectAndSize(*rewardImage, UISpriteAtlasMgr::LoadSprite(TextOf(data->RewardID()), ""),
                                           {84, 84});
    RefreshStatus();
    RefreshCount();
}

/// Resets the positions, sizes and colours that an interrupted animation may have changed.
void TaskItem::ResetLayout() {
    topRect->SetAnchoredPosition({0, -185});
    top->SetAlpha(1);
    bottom->Object().SetLocalScale({1, 1, 1});
    bottom->SetAlpha(1);
    helpButton->Object().SetLocalScale({1, 1, 1});
    helpButtonImage->SetColor({1, 1, 1, 1});
}

void TaskItem::RefreshStatus() {
    // A completed task that has a successor keeps its colours, because it is about to be replaced.
    const bool endsItsChain = data->IsCompleted() && !data->AwaitsSuccessor();
    taskImage->SetMaterial(endsItsChain ? GlobalVariable::GetGreyMaterial() : nullptr);
    const int price = MapKind::Current().SellsTasks() ? data->TableData()->skipNeed : 0;  // 0: not for sale
    const bool isOpen = !data->IsCompleted();
    // Exactly one of these three is visible: this one if completed, `canotSkip` if open without a
    // price, the button if open with a price.
    canotRefresh->SetActive(!isOpen);
    canotSkip->SetActive(isOpen && price == 0);
    skipButton->Object().SetActive(isOpen && price != 0);
    skipButton->Show(DMDataID::Gem, price);
}

void TaskItem::RefreshCount() {
    // A hidden card leaves `RecordCount` alone, so the next visible refresh still animates from
    // what the player last saw.
    if (!Object().IsActiveInTree()) return;
    const auto shareOf = [total = static_cast<float>(data->TotalCount())](int count) {
        return total > 0 ? Clamp01(static_cast<float>(count) / total) : 1;
    };
    const float from = shareOf(data->RecordCount()), to = shareOf(data->CurrentCount());
    progressSlider->SetValueWithOutAnimation(from);
    progressSlider->SetValue(to);
    progressText->SetText(Format("{0}/{1}", data->CurrentCount(), data->TotalCount()));
    // This must follow the calculation of `from`, which needs the old record. With record 2, count
    // 5 and total 10, the bar runs from 0.2 to 0.5 and `progreeTime` is 0.3 * 0.8 = 0.24 seconds.
    // A falling count gives 0.
    TaskModel::RefreshRecordCount(*data);
    progreeTime = std::max(to - from, 0.0f) * kFullBarSeconds;
}

void TaskItem::TaskCompleted(TaskGameData& task) {
    RefreshStatus();
    canRefresh = Object().IsActiveInTree() && task.AwaitsSuccessor();
}

void TaskItem::Step(float) {
    if (std::exchange(canRefresh, false)) Event_OnRefreshItem(*this);
}
