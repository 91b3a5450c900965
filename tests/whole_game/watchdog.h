#pragma once

#include <atomic>
#include <thread>

/// Ends the process, under the sanitizers with the calls that led there, when the game never comes back from a step or
/// takes ever more memory. It counts processor time, so a busy machine does not wake it.
class Watchdog {
public:
    /// On the game's thread.
    Watchdog();

    /// A step has ended.
    void Feed() { isFed = true; }

private:
    std::atomic<bool> isFed = false;
    std::jthread thread;
};
