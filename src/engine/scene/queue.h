#pragma once

#include <deque>
#include <functional>
#include <mutex>

/// Actions that any thread leaves for another one, first in, first out.
class ActionQueue {
public:
    void Add(std::function<void()> action);
    /// Runs everything, actions added meanwhile included, none of them under the lock. An error ends the draining and
    /// travels on; the rest runs next time.
    void Drain();
    bool IsEmpty() const;
    /// Drops what waits.
    void Clear();

private:
    mutable std::mutex mutex;
    std::deque<std::function<void()>> actions;
};

/// Runs the action on the main thread, at the beginning of the next frame.
void RunOnMainThread(std::function<void()> action);
