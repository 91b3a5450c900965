#pragma once

#include <string>
#include <vector>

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
    /// The last title of the current list. It is never played: a new list is made instead, which does not begin with
    /// this title.
    static std::string MSBGEndStr;
    static constinit int MSBGTimer;
};
