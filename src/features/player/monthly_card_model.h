#pragma once

#include <cstdint>

#include "core/time/owned_timer.h"
#include "engine/base/event.h"

/// Knows whether the player has a valid senior monthly card. The server manages everything else about monthly cards.
class MonthlyCardModel {
public:
    /// `endTime` is in seconds of the server's clock. A time in the past is ignored.
    static void InitSeniorMonthCardData(std::int64_t endTime);
    static bool IsSeniorMonthCardValid();
    static void SeniorMonthCardTimerEnd();
    static constinit inline Event<void()> Event_SeniorMonthCardEnd;

    // Privileges that no card offers at present.
    static bool CheckDouble() { return false; }
    static bool ExclusiveChatBox() { return false; }
    static bool ShowTipUI() { return false; }
    static bool CanReceive() { return false; }

private:
    static constinit inline bool isSeniorMonthCardValid = false;
    static constinit inline OwnedTimer seniorMonthCardExpiredTimer;
};
