#pragma once

#include <functional>

#include "storage/map_mode.h"

/// While the player only looks at a garden that was last played on another device, holds back the reports that the game
/// makes by itself. They are sent when the player does something.
class HeldReports {
public:
    /// True if a report that is made now would be held back.
    static bool AreDue();
    /// Runs `send` now. If reports are being held back, runs it together with them later, or never if they are dropped.
    /// Use this for requests that belong to a report.
    static void Join(std::function<void()> send);

    static bool HasAnyOf(MapMode mapMode);
    /// Drops the held reports of this map. Call this when the server sends the map again, because the game then creates
    /// these reports again.
    static void Forget(MapMode mapMode);
};
