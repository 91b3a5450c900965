#pragma once

#include <string>
#include <vector>

#include "core/time/owned_timer.h"

/// Plays the music of the island in random order, with a pause before each title.
class IslandPlaylist {
public:
    /// Call this when the player enters the island. Plays nothing if the player has switched music off.
    static void PlayMSBGM();
    /// Call this when the player leaves the island. The current title continues until other music begins.
    static void MSStopBG();

    static void MSRandMSArray();
    static void MSStartPlayBG();

    static constinit std::vector<std::string> MSBGStrPlayList;  ///< the next titles
    /// The last title of the current list. Instead of playing this title, the game makes a new list, which begins with
    /// another one.
    static std::string MSBGEndStr;
    static constinit OwnedTimer MSBGTimer;
};
