#include "map/objects/widgets/sleep_slider.h"

#include "core/text/l10n_mgr.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<SleepSlider>;

void SleepSlider::Created() {
    skipButton->clicked.Add({this, [this] { Event_OnSkipSleepButtonClick(); }});
}

void SleepSlider::Initialize(int timer, int totalTime, float initializeValue, int sleepingCount) {
    timerID = timer;
    slider->SetTotalTime(static_cast<float>(totalTime));
    slider->SetValueWithOutAnimation(initializeValue);
    slider->SetValue(1);
    ShowTime();
    RefreshCount(sleepingCount);
}

void SleepSlider::RefreshCount(int count) {
    sleepingCountText->SetText(Format("({0})", count) + L10NMgr::GetText(22700005));
}

void SleepSlider::Step(float) {
    if (TimerMgr::IsTimerOpen(timerID)) ShowTime();
}

void SleepSlider::ShowTime() {
    const int seconds = TimerMgr::GetRemainTimeToInt(timerID);
    if (std::exchange(shownSeconds, seconds) != seconds)
        sleepingTimeText->SetText(TimeUtil::ConvertSecondsToDateTimeString(seconds, false));
}
