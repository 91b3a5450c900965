#pragma once

#include <atomic>
#include <thread>

/// Ends the process if a step of the game never returns, or memory keeps growing. Sanitizers then print the call stack.
/// A step may take a minute of processor time. A step that only waits, for a lock for example, is ended after ten
/// minutes.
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
