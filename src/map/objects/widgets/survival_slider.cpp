/*
 * Turns a timer into a progress bar and a text of the time left. `Refresh` stores the timer and
 * the full lifetime, and `Step` then reads the timer anew each time it runs.
 */
#include "map/objects/widgets/survival_slider.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "map/objects/map_object.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<SurvivalSlider>;

void SurvivalSlider::Refresh(int timer, int id) {
    timerID = timer;
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    // The last entry is the full lifetime. Without a row or entries it is 0, and `Step` then
    // leaves bar and text as they are.
    survivalTime = row && !row->liveTime.empty() ? static_cast<float>(row->liveTime.Items().back()) : 0;
    shownSeconds = -1;
    Step(0);
}

void SurvivalSlider::Step(float) {
    // Hide the bar on dead land, where the timer does not run.
    const auto* owner = Object().GetAbove<MapObject>();
    progress->Object().SetActive(TimerMgr::IsTimerOpen(timerID) || !owner || owner->IsUnLocked());
    if (survivalTime <= 0 || !TimerMgr::IsTimerOpen(timerID)) return;
    // With a lifetime of 200 and 50 left, the bar stands at 1 - 50 / 200 = 0.75.
    progress->SetValueWithOutAnimation(Clamp01(1 - TimerMgr::GetRemainTimeToFloat(timerID) / survivalTime));
    const int seconds = TimerMgr::GetRemainTimeToInt(timerID);
    // The text is built again only when the whole second changes. `Refresh` sets -1 to force a new
    // text.
    if (std::exchange(shownSeconds, seconds) != seconds)
        remainTimeText->SetText(TimeUtil::ConvertSecondsToDateTimeString(seconds, false));
}
