#include "map/objects/widgets/exchange_activity_item_slider.h"

#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "map/board/board_events.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<ExchangeActivityItemSlider>;

namespace {
constexpr int kCountOfNeed = 31700013, kReady = 31700014;
}  // namespace

void ExchangeActivityItemSlider::Refresh(int id, int timer) {
    timerID = timer;
    const std::optional<ExchangeProgress> task = BoardEvents::exchangeProgress(id).value_or(std::nullopt);
    if (!task) {
        progressText->SetText(Format(L10NMgr::GetText(kCountOfNeed), 0, 0));
        return RunBar(0, SecondsLeftOn(timerID));
    }
    progressText->SetText(task->count < task->need ? Format(L10NMgr::GetText(kCountOfNeed), task->count, task->need)
                                                   : L10NMgr::GetText(kReady));
    const int length = std::max(task->end - task->start, 1);
    RunBar(static_cast<float>(TimerMgr::GetSeconds() - task->start) / static_cast<float>(length), length);
}

void ExchangeActivityItemSlider::RunBar(float from, int secondsOfWholeBar) {
    progress->SetTotalTime(static_cast<float>(std::max(secondsOfWholeBar, 1)));
    progress->SetValueWithOutAnimation(std::clamp(from, 0.f, 1.f));
    progress->SetValue(1);
}

void ExchangeActivityItemSlider::Step(float) {
    std::optional<int> left;
    if (TimerMgr::IsTimerOpen(timerID)) left = SecondsLeftOn(timerID);
    if (std::exchange(shownSeconds, left) == left) return;
    remainTime->SetText(left ? TimeUtil::ConvertSecondsToDateTimeString(*left, false) : "");
}
