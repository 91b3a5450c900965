/*
 * Shows a countdown, a count of sleepers and a progress bar, and passes clicks on the button on to
 * the subscribers of its event.
 */
#include "map/objects/widgets/sleep_slider.h"

#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<SleepSlider>;

void SleepSlider::Created() {
    skipButton->clicked.Add({this, [this] { Event_OnSkipSleepButtonClick(); }});
}

void SleepSlider::Initialize(int timer, int totalTime, float initializeValue, int sleepingCount) {
    slider->SetTotalTime(static_cast<float>(totalTime));
    slider->SetValueWithOutAnimation(initializeValue);
    // The bar jumps to the start value and then runs to full over the total time, which is why the
    // total time is set first.
    slider->SetValue(1);
    sleepingTimeText->Follow([timer] { return SecondsLeftOn(timer); });
    RefreshCount(sleepingCount);
}

void SleepSlider::RefreshCount(int count) {
    sleepingCountText->SetText(Format("({0})", count) + L10NMgr::GetText(22700005));
}
