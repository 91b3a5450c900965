#pragma once

/// Calls into the platform that the game runs on.
class ZorvGameCallNative {
public:
    /// True when the platform asks whether to quit by itself.
    static bool ShowNativeQuitDialog();
};
