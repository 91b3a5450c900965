#pragma once

#include <functional>

#include "storage/map_mode.h"

/// While the player only looks at a garden that another device had last, the journal holds back what the game reports
/// there by itself, until he does something. Requests that tell of the same deeds go the same way.
class HeldReports {
public:
    /// Whether a report that is made now would be held back.
    static bool AreDue();
    /// Sends now, or with the reports that are held back. It is forgotten with those of the map that is played now.
    static void Join(std::function<void()> send);

    static bool HasAnyOf(MapMode mapMode);
    /// The server tells this map anew, and the game does all that again.
    static void Forget(MapMode mapMode);
};
