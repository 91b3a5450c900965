#pragma once

#include <cstdint>

/// The server runs the month cards and sends their gifts by mail. The client only knows whether the senior card, which
/// allows focused harvests, is running.
class MonthlyCardModel {
public:
    /// With the second of the server at which it ends; one that has passed changes nothing.
    static void InitSeniorMonthCardData(std::int64_t endTime);
    static bool IsSeniorMonthCardValid();
    static void SeniorMonthCardTimerEnd();

    // Privileges that no card has at present.
    static bool CheckDouble() { return false; }
    static bool ExclusiveChatBox() { return false; }
    static bool ShowTipUI() { return false; }
    static bool CanReceive() { return false; }

private:
    static constinit inline bool isSeniorMonthCardValid = false;
    static constinit inline int seniorMonthCardExpiredTimer = -1;
};
