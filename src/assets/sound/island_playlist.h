#pragma once

#include <string>
#include <vector>

/// The music of the island: all titles in random order, with a pause before each.
class IslandPlaylist {
public:
    /// Call this when the player enters the island. Plays nothing if the player has switched music off.
    static void PlayMSBGM();
    /// Call this when the player leaves the island. The current title continues until other music begins.
    static void MSStopBG();

    static void MSRandMSArray();
    static void MSStartPlayBG();

    static constinit std::vector<std::string> MSBGStrPlayList;  ///< the next titles
    /// The last title in the list. It is never played, because a new list replaces the old one first. The new list does
    /// not begin with this title.
    static std::string MSBGEndStr;
    static constinit int MSBGTimer;
};
