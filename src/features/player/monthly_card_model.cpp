#include "features/player/monthly_card_model.h"

#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "map/creatures/focus_collect.h"

void MonthlyCardModel::InitSeniorMonthCardData(std::int64_t endTime) {
    if (endTime <= TimerMgr::GetSeconds()) return;
    isSeniorMonthCardValid = true;
    seniorMonthCardExpiredTimer = OpenOneTimerUntil(endTime, &SeniorMonthCardTimerEnd);
}

/// True if the player has a valid senior card. Checks the timer too: a sign-out closes it, but doesn't reset
/// `isSeniorMonthCardValid`.
bool MonthlyCardModel::IsSeniorMonthCardValid() {
    return isSeniorMonthCardValid && TimerMgr::IsTimerOpen(seniorMonthCardExpiredTimer);
}

void MonthlyCardModel::SeniorMonthCardTimerEnd() {
    FocusCollect::DeleteAllCollectingSprite();
    isSeniorMonthCardValid = false;
    Event_SeniorMonthCardEnd();
}
