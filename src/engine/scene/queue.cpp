#include "engine/scene/queue.h"

#include "engine/scene/frame.h"

void ActionQueue::Add(std::function<void()> action) {
    std::lock_guard lock(mutex);
    actions.push_back(std::move(action));
}

void ActionQueue::Drain() {
    while (true) {
        std::function<void()> action;
        {
            std::lock_guard lock(mutex);
            if (actions.empty()) return;
            action = std::move(actions.front());
            actions.pop_front();
        }
        action();
    }
}

bool ActionQueue::IsEmpty() const {
    std::lock_guard lock(mutex);
    return actions.empty();
}

void ActionQueue::Clear() {
    // Destroy the actions only after the lock is released, because their destructors may use this queue.
    std::deque<std::function<void()>> dropped;
    std::lock_guard lock(mutex);
    actions.swap(dropped);
}

namespace {
ActionQueue& MainThread() {
    static auto* queue = new ActionQueue;  // never destroyed: other threads may add actions while the program ends
    return *queue;
}
const FrameSystem drain{Phase::Queue, [] { MainThread().Drain(); }};
}  // namespace

void RunOnMainThread(std::function<void()> action) {
    MainThread().Add(std::move(action));
}
