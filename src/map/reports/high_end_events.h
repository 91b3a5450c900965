#pragma once

/// Sends statistics about the high-end areas: sealed parts of the home map that the player buys or earns.
class HighEndEvents {
public:
    /// id of the first high-end area; the next three are sold for money
    static constexpr int kFirstArea = 501;

    static void Tapped(int areaId);
    static void PurchaseStarted(int areaId);
    static void Unlocked(int areaId);
};
