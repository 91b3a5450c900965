/*
 * Runs a progress bar to its end and keeps the text of the remaining time up to date.
 */
#include "map/objects/widgets/exchange_activity_item_slider.h"

#include "core/time/seconds_left.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<ExchangeActivityItemSlider>;

// Jumps to `from`, limited to 0 to 1, then runs to full. The total is at least one second, even
// for a length of zero or less.
void ExchangeActivityItemSlider::RunBar(float from, int secondsOfWholeBar) {
    progress->SetTotalTime(static_cast<float>(std::max(secondsOfWholeBar, 1)));
    progress->SetValueWithOutAnimation(std::clamp(from, 0.f, 1.f));
    progress->SetValue(1);
}

void ExchangeActivityItemSlider::Step(float) {
    std::optional<int> left;
    if (TimerMgr::IsTimerOpen(timerID)) left = SecondsLeftOn(timerID);
    // Rewrites the text only when the whole second changes. A closed timer gives an empty value,
    // which clears the text once.
    if (std::exchange(shownSeconds, left) == left) return;
    remainTime->SetText(left ? TimeUtil::ConvertSecondsToDateTimeString(*left, false) : "");
}
