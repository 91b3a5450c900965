#pragma once

#include <cstdint>

/// The server manages the monthly cards and sends their gifts by mail. The client only knows whether the senior card is
/// valid, which allows focused harvests.
class MonthlyCardModel {
public:
    /// `endTime` is in seconds of the server's clock. A time in the past is ignored.
    static void InitSeniorMonthCardData(std::int64_t endTime);
    static bool IsSeniorMonthCardValid();
    static void SeniorMonthCardTimerEnd();

    // Privileges that no card offers at present.
    static bool CheckDouble() { return false; }
    static bool ExclusiveChatBox() { return false; }
    static bool ShowTipUI() { return false; }
    static bool CanReceive() { return false; }

private:
    static constinit inline bool isSeniorMonthCardValid = false;
    static constinit inline int seniorMonthCardExpiredTimer = -1;
};
