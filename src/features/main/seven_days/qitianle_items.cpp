/*
 * Fills the day tabs, task rows and stage markers of the seven-day event. Tabs and rows are handed
 * a record through `RefreshItem`, and a tab keeps its copy so that model events can refresh the
 * red point later. The stage bar reads `QitianleModel` itself: `Create` subscribes it to score
 * changes and marker clicks, and `Show` draws markers and bar. A claim goes from a marker's click
 * to the model, whose answer draws the markers again.
 */
#include "features/main/seven_days/qitianle_items.h"

#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/qitianle_model.h"
#include "features/plunder/daily_stages/plunder_daily_reward_item.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<QitianleUI_DailyItem>;
template class RegisterClass<QitianleUI_TaskItem>;
template class RegisterClass<Qitianle_StageRewardCompent>;

namespace {

constexpr int kDayText = 32300001;
constexpr int kStagesOnBar = 3;
constexpr Color kWhite{1, 1, 1, 1};

// The look of a task's button for each state. A state that `GetStateIndex` can return needs a row
// here, because `RefreshItem` uses the search result directly.
constexpr struct ButtonLook {
    Qitianle_TaskItemState state;
    std::string_view picture;
    int textId;
    bool isActive;
} kButtonLooks[] = {
    {Qitianle_TaskItemState::UnRecieve, QitianleUI_TaskItem::Button_Sprite_Bule_Green, 32300002, true},
    {Qitianle_TaskItemState::SkipUI, QitianleUI_TaskItem::Button_Sprite_Bule_Name, 32300003, true},
    {Qitianle_TaskItemState::UnFinsh, QitianleUI_TaskItem::Button_Sprite_Bule_Name, 32300004, false},
    {Qitianle_TaskItemState::Recieve, QitianleUI_TaskItem::Button_Sprite_Bule_Green, 32300005, false},
};

}  // namespace

// --- a day

void QitianleUI_DailyItem::Created() {
    // Only the red point follows these events. The rest of the tab waits for the next
    // `RefreshItem`.
    QitianleModel::Event_UpdateTaskProgress.Add(this, &QitianleUI_DailyItem::RefreshRedPoint);
    QitianleModel::Event_StageTagetChange.Add(this, &QitianleUI_DailyItem::RefreshRedPoint);
}

void QitianleUI_DailyItem::RefreshItem(const QitianleUI_DailyItemData& day) {
    // The copy keeps the day's id for `RefreshRedPoint`, which also runs from model events that
    // pass no record.
    data = day;
    const bool isLocked = day.state == Qitianle_DailyItemState::Lock,
               isSelected = day.state == Qitianle_DailyItemState::BeSelect;
    // A locked day gets the unselected colour too, but its text is hidden and the lock shown
    // instead.
    bgImage->SetColor(isSelected ? kWhite : QitianleModel::Content_BG_ColorA);
    dailyText->SetText(Format(L10NMgr::GetText(kDayText), day.id));
    dailyText->SetAlpha(isSelected ? 1 : 0.7f);
    dailyText->Object().SetActive(!isLocked);
    lockSceneObject->SetActive(isLocked);
    selectSceneObject->SetActive(isSelected);
    RefreshRedPoint();
}

void QitianleUI_DailyItem::RefreshRedPoint() {
    redPoint->SetActive(QitianleModel::HasClaim(data.id));
}

// --- a task

void QitianleUI_TaskItem::RefreshItem(const QitianleUI_TaskItemData& task) {
    const ButtonLook& look = *std::ranges::find(kButtonLooks, task.GetStateIndex(), &ButtonLook::state);
    revieveButtonImage->SetPicture(ComUtil::GetSprite(look.picture));
    revieveButtonImage->SetColor(look.isActive ? kWhite : QitianleModel::Content_BG_ColorA);
    revieveButtonText->SetText(L10NMgr::GetText(look.textId));
    revieveButton->SetInteractable(look.isActive);
    sliderDesText->SetText(task.GetDesText());
    sliderValueText->SetText(task.GetSliderValueText());
    sliderValue->SetFillAmount(task.GetSliderValue());
    rewardCountText->SetText(Format("x{0}", task.activeReward));
}

// --- the stages

void Qitianle_StageRewardCompent::Create() {
    QitianleModel::Event_ScoreChange.Add(this, &Qitianle_StageRewardCompent::EventScoreChange);
    for (const auto& marker : dailyTaskRewardItemList) {
        marker->InitUI();
        marker->Event_RecieveRewardClick.Add(this, &Qitianle_StageRewardCompent::EventRecieveRewardClick);
    }
}

void Qitianle_StageRewardCompent::Show() {
    EventStageTagetChange();
    EventScoreChange();
}

void Qitianle_StageRewardCompent::EventStageTagetChange() {
    const QitianleModel::Stages& stages = QitianleModel::CurStageRewardDict();
    // Markers are numbered from 1 in list order and matched with the stage keys. With stages 1 and
    // 2 only, a third marker is hidden.
    for (int stage = 1; const auto& marker : dailyTaskRewardItemList) {
        marker->Object().SetActive(stages.contains(stage));
        if (stages.contains(stage)) {
            // The state is converted by its number, so the values of both kinds of state must
            // agree.
            marker->QitianleTaskRefreshUI(static_cast<PlunderRewardState>(stages.at(stage).GetRewarState()), stage);
        }
        ++stage;
    }
}

void Qitianle_StageRewardCompent::EventScoreChange() {
    const QitianleModel::Stages& stages = QitianleModel::CurStageRewardDict();
    // The bar ends at the third stage, or at the last one if there are fewer. This needs stage
    // keys that run from 1 without gaps.
    const int last = std::min(kStagesOnBar, static_cast<int>(stages.size()));
    const int points = QitianleModel::CurStageRewardActivePoint(),
              full = last > 0 ? stages.at(last).needActivePoint : 0;
    // With 30 points and a last stage that needs 120, the bar shows 0.25, and 150 points are
    // clamped to 1. Without stages `full` is 0, and the lower limit of 1 prevents a division by
    // zero.
    dailyTaskStageProgress->SetValueWithOutAnimation(
        Clamp01(static_cast<float>(points) / static_cast<float>(std::max(full, 1))));
    dayPointsText->SetText(TextOf(points));
}

void Qitianle_StageRewardCompent::EventRecieveRewardClick(int stage, PlunderRewardState state) {
    if (!UIMgr::IsOpen("QitianleUI")) return;
    // A click on a locked stage shows its reward. Only a stage that waits to be claimed leads to a
    // request.
    if (state == PlunderRewardState::lOCK) return dailyTaskRewardShowItem->ShowQitianleReward(stage);
    if (state != PlunderRewardState::WAIT_RECEIVE) return;
    // Disabled at once, so that a second click cannot send another request before the answer.
    // Stages count from 1, list positions from 0.
    dailyTaskRewardItemList.at(static_cast<std::size_t>(stage - 1))->stageButton->SetInteractable(false);
    // The result is ignored, because the markers are drawn again from the model's state either
    // way.
    QitianleModel::RecieveStageReward(stage, [bar = Ref(this)](bool) { bar->EventStageTagetChange(); });
}

void Qitianle_StageRewardCompent::RefreshedDailyRewardsUI(int stage) {
    // Does not read the model: for stage 2, markers 1 and 2 appear claimable and marker 3 locked.
    // The next `EventStageTagetChange` replaces these states.
    for (int number = 1; const auto& marker : dailyTaskRewardItemList) {
        marker->QitianleTaskRefreshUI(number <= stage ? PlunderRewardState::WAIT_RECEIVE : PlunderRewardState::lOCK,
                                      number);
        ++number;
    }
}
