#pragma once

/// Drives the guides.
class TutorialMgr {
public:
    /// A guide that cannot go on after a lost connection starts anew.
    static void DisconnectAdjustIndex();
    /// Idles until the next look for guides.
    static void RestInitValue();
};
