#pragma once

#include <cstdint>

/// Month cards.
class MonthlyCardModel {
public:
    static bool CheckDouble() { return false; }
    /// With the second of the server at which it ends.
    static void InitSeniorMonthCardData(std::int64_t endTime);
    static bool IsSeniorMonthCardValid() { return false; }

    static bool CanReceive() { return false; }
};
