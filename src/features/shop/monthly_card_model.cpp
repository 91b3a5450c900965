/*
 * Keeps the senior card's validity as a flag together with a one-time timer. Starting the card
 * sets both, the validity check needs both, and the timer's end clears the flag and stops focused
 * collecting.
 */
#include "features/shop/monthly_card_model.h"

#include "core/time/timer_mgr.h"
#include "map/panels/map_object_detail.h"
#include "monsters/focus_collect.h"

void MonthlyCardModel::InitSeniorMonthCardData(std::int64_t endTime) {
    constexpr std::int64_t kLongest = std::numeric_limits<int>::max();
    const std::int64_t now = TimerMgr::GetSeconds();
    if (endTime <= now) return;
    isSeniorMonthCardValid = true;
    // A renewal must close the old timer, or its end would cut the new period short.
    TimerMgr::CloseOneTimer(seniorMonthCardExpiredTimer);
    seniorMonthCardExpiredTimer = TimerMgr::OpenOneTimerWithMillisecond(
        std::min(endTime - now, kLongest) * 1000, [](const std::any& param) { SeniorMonthCardTimerEnd(param); });
}

/// A sign-out clears the timer, and so the card does not pass to the next player.
bool MonthlyCardModel::IsSeniorMonthCardValid() {
    return isSeniorMonthCardValid && TimerMgr::IsTimerOpen(seniorMonthCardExpiredTimer);
}

void MonthlyCardModel::SeniorMonthCardTimerEnd(const std::any&) {
    FocusCollect::DeleteAllCollectingSprite();
    isSeniorMonthCardValid = false;
    MapObjectDetail::Event_ResetButton();
}
