#pragma once

#include <string>
#include <vector>

/// The music of the island: its titles in an order that changes, with a pause before each.
class IslandPlaylist {
public:
    /// The player has come to the island. Who has switched music off hears none.
    static void PlayMSBGM();
    /// He has left it. The title that plays goes on until other music begins.
    static void MSStopBG();

    static void MSRandMSArray();
    static void MSStartPlayBG();

    static constinit std::vector<std::string> MSBGStrPlayList;  ///< what comes next
    static std::string MSBGEndStr;  ///< left out of the last round; never begins the next one
    static constinit int MSBGTimer;
};
