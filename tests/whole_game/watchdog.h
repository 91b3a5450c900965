#pragma once

#include <atomic>
#include <thread>

/// Ends the process if a step of the game never returns, or memory keeps growing. Sanitizers then print the call stack.
/// Measures processor time, so that a busy machine causes no false alarm.
class Watchdog {
public:
    /// Create it on the game's thread.
    Watchdog();

    /// Call this after each step.
    void Feed() { isFed = true; }

private:
    std::atomic<bool> isFed = false;
    std::jthread thread;
};
