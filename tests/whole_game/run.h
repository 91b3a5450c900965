#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "game/kept.h"

/// One run of the game in a test that outlives it. At its end the process becomes a new one that runs the same test, so
/// nothing but the files of client and server, and this record, is carried over.
struct GameRun {
    int number = 0;
    std::int64_t date = 0;        ///< at which it begins
    double secondsPlayed = 0;     ///< in the runs before
    bool mayRiseInLevel = false;  ///< a newcomer who is past his first lessons
    Shown lastShown;              ///< what this run must find; else it has no map
    std::map<std::string, int> counts, openedWindows;
    bool isOnTablet = false;  ///< the same player, on his other device
    std::string account;      ///< as JSON; he signs in with it there

    /// The first one, or what the last one has left. Before the `Game` is made.
    static GameRun Current();
    /// Once the `Game` has taken its copy.
    static void RemoveWhatWasLeft();
    /// Ends the process where it stands: nothing is saved and no destructor runs.
    [[noreturn]] void KillAndStartNext();
    /// The next run is on the other device, which keeps files of its own.
    void ChangeDevice();
};
