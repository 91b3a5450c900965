#pragma once

#include <functional>

#include "storage/map_mode.h"

/// Holds back the reports that the game makes by itself while the player only looks at a garden that was last played on
/// another device. They are sent when the player does something. Requests that tell of the same events must be held
/// back, too.
class HeldReports {
public:
    /// True if a report that is made now would be held back.
    static bool AreDue();
    /// Runs `send` now, or later together with the held reports. If the held reports of the map that is played now are
    /// dropped, `send` is dropped, too.
    static void Join(std::function<void()> send);

    static bool HasAnyOf(MapMode mapMode);
    /// Drops the held reports of this map. Call this when the server sends the map again, because the game then makes
    /// them again.
    static void Forget(MapMode mapMode);
};
