#pragma once

/// What the statistics hear of high-end areas.
class HighEndEvents {
public:
    static constexpr int kFirstArea = 501;  ///< the three that are sold follow it

    static void Tapped(int areaId);
    static void PurchaseStarted(int areaId);
    static void Unlocked(int areaId);
};
