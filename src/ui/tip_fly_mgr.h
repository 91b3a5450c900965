#pragma once

/// Icons that fly to where they are counted.
class TipFlyMgr {
public:
    /// Ends all flights.
    static void ClearAllTipFly();
};
