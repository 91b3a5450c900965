#pragma once

#include <deque>
#include <functional>
#include <mutex>

/// Actions that other threads add and one thread runs, first in, first out.
class ActionQueue {
public:
    void Add(std::function<void()> action);
    /// Runs all actions, including those that are added meanwhile. If an action throws, the exception is passed on, and
    /// the remaining actions wait for the next call.
    void Drain();
    bool IsEmpty() const;
    /// Removes all waiting actions without running them.
    void Clear();

private:
    mutable std::mutex mutex;
    std::deque<std::function<void()>> actions;
};

/// Runs the action on the main thread, at the beginning of the next frame. If such an action calls this function, the
/// new action still runs in the same frame.
void RunOnMainThread(std::function<void()> action);
