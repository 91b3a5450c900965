/*
 * Shows a job's remaining time as a countdown and a filling bar, with a button to skip the rest.
 * `FoxData` sets `maxTime` and calls `Init`; after that, `Step` refreshes the bar while the timer
 * is open.
 */
#include "features/island/foxes/fox_working_item.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/skip/ms_skip_time_ui.h"
#include "map/objects/widgets/board_canvas.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<FoxWorkingItem>;

void FoxWorkingItem::Created() {
    skipButton->clicked.Add(this, &FoxWorkingItem::OnSkipButtonClick);
}

void FoxWorkingItem::Init(FoxData& fox) {
    foxData = &fox;
    normolSceneObject->SetActive(!ButtonLook::MSReplace);
    sPImageSceneObject->SetActive(ButtonLook::MSReplace);
    island::CountDown(*timeText, fox.timer);
    Refresh();
}

void FoxWorkingItem::SetLayer(std::string_view layerName, int order) {
    Canvas& canvas = ShowOnBoard(Object());
    canvas.SetSortingLayer(layerName);
    // One above the order passed in, so that it is drawn over the object.
    canvas.SetSortingOrder(order + 1);
}

void FoxWorkingItem::Step(float) {
    if (foxData && foxData->timer.IsOpen()) Refresh();
}

void FoxWorkingItem::Refresh() {
    const float left = foxData->timer.RemainTime();
    // With 60 seconds in total and 15 left, the bar stands at 0.75. A job without a duration shows
    // a full bar.
    slider->SetValueWithOutAnimation(maxTime > 0 ? Clamp01(1 - left / maxTime) : 1);
    costGem = MSModel::TimeToGem(left);
    // The button appears once the remaining time costs no gems.
    skipButton->Object().SetActive(costGem == 0);
}

void FoxWorkingItem::OnSkipButtonClick() {
    MapObject* target = foxData->MapObject();
    // Calculate the price again, as time has passed since the last refresh. A free skip, or a
    // target that has left the board, ends the wait without the offer window.
    costGem = MSModel::TimeToGem(foxData->timer.RemainTime());
    if (costGem == 0 || !target) return MSModel::SkipFoxWorkTime(*foxData);
    const bool builds = foxData->foxActionType == FoxActionType::Build;
    MSSkipTimeUI::Offer(foxData->timer, *target,
                        builds ? SkipTimeType::BuildingAddSpeed : SkipTimeType::CollectRuinAddSpeed);
}
