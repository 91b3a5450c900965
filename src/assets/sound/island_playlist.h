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
    /// The last title in the list, which is not played in this round. The next round never begins with it.
    static std::string MSBGEndStr;
    static constinit int MSBGTimer;
};
