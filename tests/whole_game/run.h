#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "game/kept.h"

/// One of several runs of the game in a test. Each run has its own process, which gets only this record and the saved
/// files.
struct GameRun {
    int number = 0;
    std::int64_t date = 0;        ///< start of the run, in milliseconds since 1970 (UTC)
    double secondsPlayed = 0;     ///< in all earlier runs
    bool mayRiseInLevel = false;  ///< true if this run can raise the player's level by a control command
    Shown lastShown;              ///< what an earlier run has shown at its end; not compared if its `map` is empty
    std::map<std::string, int> counts, openedWindows;
    bool isOnTablet = false;  ///< true if the player uses the tablet instead of the phone
    std::string account;      ///< the player's account as JSON, to sign in on the other device

    /// Returns the first run, or the one that the last process has prepared. Call this before creating the `Game`.
    static GameRun Current();
    /// Removes the files that the last process has left for this one. Call this after creating the `Game`, which copies
    /// them.
    static void RemoveWhatWasLeft();
    /// Replaces this process by one that plays the next run. As in a kill, the game can't save anything first, and no
    /// destructor runs.
    [[noreturn]] void KillAndStartNext();
    /// Moves the next run to the other device, which has its own files.
    void ChangeDevice();
};
