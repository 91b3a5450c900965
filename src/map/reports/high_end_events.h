#pragma once

/// Sends statistics about high-end areas.
class HighEndEvents {
public:
    static constexpr int kFirstArea = 501;  ///< the first high-end area; the next three are sold for money

    static void Tapped(int areaId);
    static void PurchaseStarted(int areaId);
    static void Unlocked(int areaId);
};
