#pragma once

/// The second attribution service.
class SolarEngineSDKMgr {
public:
    /// Before the player has agreed to anything.
    static void PreInitSdk();
};
