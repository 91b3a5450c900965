/*
 * Counts down by asking a function for the milliseconds left, which RunUntil, RunFor and Follow
 * each supply through Run. The function also serves as the running state: it is empty when nothing
 * runs. Step writes the text first and then checks for the end, so the last text is written before
 * `ended` is raised.
 */
#include "ui/widgets/countdown_label.h"

#include <algorithm>

#include "core/basics/saturated.h"
#include "core/text/l10n_mgr.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<CountdownLabel>;

namespace {
constexpr int kDaysAndClock = 91500001;
constexpr int kDay = 86'400;

std::string TimeText(int seconds, CountdownForm form) {
    if (form == CountdownForm::Units) return TimeUtil::ConvertSecondsToCountDown(seconds);
    if (form == CountdownForm::Days && seconds >= kDay) {
        // 176523 seconds are 2 days and 3723 seconds, so the text is made of 2 and "01:02:03".
        return Format(L10NMgr::GetText(kDaysAndClock), seconds / kDay, TimeText(seconds % kDay, CountdownForm::Clock));
    }
    return TimeUtil::ConvertSecondsToDateTimeString(seconds, form == CountdownForm::ShortClock);
}
}  // namespace

void CountdownLabel::RunUntil(std::int64_t serverMilliseconds) {
    Run([end = std::max<std::int64_t>(serverMilliseconds, 0)] { return end - TimerMgr::MServerTimestampLong(); });
}

void CountdownLabel::RunFor(float seconds) {
    // Multiplied as double, because a float holds whole numbers exactly only up to 16777216, less
    // than five hours in milliseconds.
    RunUntil(TimerMgr::MServerTimestampLong() + static_cast<std::int64_t>(static_cast<double>(seconds) * 1000));
}

void CountdownLabel::Follow(std::function<int()> secondsLeft) {
    Run([secondsLeft = std::move(secondsLeft)] { return std::int64_t{secondsLeft()} * 1000; });
}

void CountdownLabel::Run(std::function<std::int64_t()> source) {
    millisecondsLeft = std::move(source);
    // SecondsLeft is never negative, so -1 forces Write to set the text.
    shownSeconds = -1;
    Write();
}

int CountdownLabel::SecondsLeft() const {
    if (!IsRunning()) return 0;
    // Rounds down: 1500 ms count as 1, and the label shows 0 during the last second, before the
    // countdown ends.
    return std::max(Saturated(millisecondsLeft() / 1000), 0);
}

void CountdownLabel::Step(float) {
    Write();
    if (!IsRunning() || millisecondsLeft() > 0) return;
    // Stopped before the event, so that a handler can start a new countdown without losing it.
    Stop();
    ended();
}

void CountdownLabel::Write() {
    if (!IsRunning()) return;
    const int seconds = SecondsLeft();
    if (std::exchange(shownSeconds, seconds) != seconds) Object().Get<Label>()->SetText(Words(seconds));
}

std::string CountdownLabel::Words(int seconds) const {
    if (wording) return wording(seconds);
    const std::string time = TimeText(seconds, form);
    return prefix + (textId == 0 ? time : Format(L10NMgr::GetText(textId), time));
}
