#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "game/kept.h"

/// One run of the game within a test that needs several. At its end, the process replaces itself by a new one that runs
/// the same test. So only this record and the files of client and server are carried over.
struct GameRun {
    int number = 0;
    std::int64_t date = 0;        ///< at the start of the run
    double secondsPlayed = 0;     ///< in all earlier runs
    bool mayRiseInLevel = false;  ///< true for a newcomer who has completed the first lessons
    Shown lastShown;              ///< everything that this run must find; without a map, nothing is compared
    std::map<std::string, int> counts, openedWindows;
    bool isOnTablet = false;  ///< true if the player uses the other device
    std::string account;      ///< the player's account as JSON, to sign in on the other device

    /// Returns the first run, or the one that the last process has prepared. Call this before creating the `Game`.
    static GameRun Current();
    /// Removes the files that the last process has left for this one. Call this after the `Game` has copied them.
    static void RemoveWhatWasLeft();
    /// Ends the process at once: nothing is saved, and no destructor runs.
    [[noreturn]] void KillAndStartNext();
    /// Moves the next run to the other device, which has its own files.
    void ChangeDevice();
};
