/*
 * Counts stamina and lets it grow by timer while it is below the cap of the current glory level.
 * `InitStrengthDataFromServer` works out the points gained while away and starts the timer for the
 * rest of the period. After that, gifts, spending, timer ticks and level changes all end in
 * `Change`, which starts or stops the timer and raises the event.
 */
#include "features/island/supplies/island_stamina.h"

#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/player/currency.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/island/entry/ms_entrance_guide_tip.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "protocol/messages.h"

constinit int IslandStamina::strengthCount = 0, IslandStamina::StrenghtRecoverTime = 0;
constinit TimeFormData IslandStamina::strengthTimer;
constinit Event<void()> IslandStamina::Event_StrenghtChange;

// Gifts made through the currency table pass `false`, so they can go above the cap.
static const RegisterCurrency stamina{DMDataID::MSStrenght,
                                      {.icon = "ms_strenght_icon",
                                       .count = [] { return IslandStamina::strengthCount; },
                                       .change = [](int n) { IslandStamina::ChangeStrength(n, false); },
                                       .isPrice = false}};

static int CapAt(int gloryLevel) {
    const auto row = TableDataMgr::GetSingleRenownData(gloryLevel);
    // A level without a row has cap 0. Any count from 0 up is then full, and nothing grows.
    return row ? row->strengthLimit : 0;
}

int IslandStamina::StrengthUpperLimit() {
    return CapAt(MSGloryModel::GloryLevel());
}

void IslandStamina::InitStrengthDataFromServer(const GameProto::Davidiv_ap_data& data) {
    constexpr std::uint32_t kMostBelieved = 1'000'000'000;
    StopStrengthTimer();
    strengthCount = static_cast<int>(std::min(data.ap(), kMostBelieved));
    StrenghtRecoverTime = ConstValueMgr::ValueOf(ConstValues::DavidivApRestoreCd);
    // Without a start time or a period nothing grows. Leaving here also avoids a division by zero
    // below.
    if (data.start_restore_time() <= 0 || StrenghtRecoverTime <= 0) return;
    const int cap = StrengthUpperLimit();
    if (strengthCount >= cap) return Debug::LogError("The server lets full stamina grow");

    const std::int64_t elapsed = TimerMgr::MServerTimestampLong() - data.start_restore_time();
    if (elapsed < 1000) Debug::LogWarning("服务端给的时间戳比当前时间戳还要大  不合理");
    const std::int64_t waited = std::max<std::int64_t>(elapsed, 0), period = Period();
    // With a period of 300 s and 750 s elapsed, 2 points are added and the next one is due in 150
    // s. The sum is 64 bits wide, so a long absence cannot overflow it before the cap is applied.
    const std::int64_t grown = strengthCount + waited / period;
    if (grown > cap) Debug::LogWarning("服务端给的时间戳差值计算出来的体力超上限了");
    strengthCount = static_cast<int>(std::min<std::int64_t>(grown, cap));
    if (strengthCount < cap) AwaitNextPoint(period - waited % period);
}

// Points already due are added first. At 19 of 20 with one point due, a gift of 5 gives 25; in the
// other order the gift would stop the timer and the point would be lost.
void IslandStamina::ChangeStrength(int count, bool limit) {
    // The timer may not have run yet in this frame, and `Change` stops it if a gift fills the stamina.
    while (strengthTimer.needTimer > 0 && strengthTimer.TimeArrive()) StrengthTimeCallBack();
    Change(count, limit);
}

void IslandStamina::Change(int count, bool limit) {
    const int cap = StrengthUpperLimit();
    const bool wasFull = strengthCount >= cap;
    strengthCount += count;
    if (limit) strengthCount = std::min(strengthCount, cap);
    if (strengthCount >= cap) {
        StopStrengthTimer();
    } else if (wasFull) {
        AwaitNextPoint(Period());
    }
    // The tip is refreshed when the count reaches the cap from below, not at further gifts on top
    // of it.
    if (!wasFull && strengthCount >= cap && !island::IsPlayed()) MSEntranceGuideTip::RefreshOnHomeMap();
    Event_StrenghtChange();
}

void IslandStamina::AwaitNextPoint(std::int64_t milliseconds) {
    strengthTimer.overTimeStamp = TimerMgr::MServerTimestampLong() + milliseconds;
    TurnOnStrengthTimer();
}

void IslandStamina::TurnOnStrengthTimer() {
    if (StrenghtRecoverTime > 0) strengthTimer.StartTiming([] { StrengthTimeCallBack(); });
}

void IslandStamina::StrengthTimeCallBack() {
    Change(1, true);
    if (strengthCount >= StrengthUpperLimit()) return;
    // Count from the end of the last period, as the server does, because the timer may have fired late.
    strengthTimer.overTimeStamp += Period();
    TurnOnStrengthTimer();
}

// When the cap rises from 20 to 25, a count of 12 becomes 17, and a full 20 becomes a full 25.
void IslandStamina::Event_LevelChangeHandler(int oldLevel, int newLevel) {
    // Not `ChangeStrength`: it would fill the stamina up to the new cap before adding the difference.
    Change(CapAt(newLevel) - CapAt(oldLevel), false);
}
