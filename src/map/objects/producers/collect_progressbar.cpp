/*
 * Fills a bar from the timer of one harvest. `CollectMgr` sets the duration and opens the timer.
 */
#include "map/objects/producers/collect_progressbar.h"

#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<CollectProgressbar>;

void CollectProgressbar::init() {
    allTime = 0;
    timerOnlyId = {};
    slider->SetValueWithOutAnimation(0);
}

void CollectProgressbar::Step(float) {
    // With 4 of 10 seconds left, the bar stands at 0.6. Without an open timer it keeps its value.
    if (allTime > 0 && TimerMgr::IsTimerOpen(timerOnlyId))
        slider->SetValueWithOutAnimation(Clamp01(1 - TimerMgr::GetRemainTimeToFloat(timerOnlyId) / allTime));
}
