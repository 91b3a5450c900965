#pragma once

#include <functional>

#include "storage/map_mode.h"

/// Holds back the reports that the game makes by itself while the player only looks at a garden that was last played on
/// another device. They are sent when the player does something. Use `Join` for requests that tell the server of the
/// same events: they must be held back as well.
class HeldReports {
public:
    /// True if a report that is made now would be held back.
    static bool AreDue();
    /// Runs `send` now, or later together with the held reports. If the held reports of the current map are dropped,
    /// `send` is also dropped and never runs.
    static void Join(std::function<void()> send);

    static bool HasAnyOf(MapMode mapMode);
    /// Drops the held reports of this map. Call this when the server sends the map again, because the game then makes
    /// them again.
    static void Forget(MapMode mapMode);
};
