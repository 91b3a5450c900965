#pragma once

/// Sends statistics about high-end areas.
class HighEndEvents {
public:
    static constexpr int kFirstArea = 501;  ///< the next three areas are sold

    static void Tapped(int areaId);
    static void PurchaseStarted(int areaId);
    static void Unlocked(int areaId);
};
