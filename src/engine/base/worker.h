#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <thread>
#include <utility>

/// Runs the job on one of a few shared threads. Jobs must not touch the game's state. An exception ends the job and is
/// logged.
void RunOnWorker(std::function<void()> job);
/// Drops all waiting jobs, and returns when the running ones have ended. Called before the program ends.
void StopWorkers();
/// True after `StopWorkers` was called; long jobs then have to end early.
bool WorkersMustStop();

/// A result that is prepared on a worker thread. A `Task` can wait for it with co_await. Copies share the result.
template <class T>
class Pending {
public:
    Pending() = default;
    /// Creates a `Pending` that is done and has this result.
    explicit Pending(T result) : state(std::make_shared<State>()) { Finish(std::move(result)); }
    /// Runs `make` on a worker thread to get the result. If `make` throws, the result is a default value.
    static Pending Start(std::function<T()> make) {
        Pending pending;
        pending.state = std::make_shared<State>();
        RunOnWorker([pending, make = std::move(make)]() mutable {
            struct Done {  // marks the result as done even if the function throws
                Pending& pending;
                ~Done() { pending.state->done.store(true, std::memory_order_release); }
            } done{pending};
            pending.state->result = make();
        });
        return pending;
    }

    explicit operator bool() const { return state != nullptr; }
    /// co_await in a `Task` calls `request->IsDone()`. This operator lets a `Pending` be used there like a pointer.
    const Pending* operator->() const { return this; }
    bool IsDone() const { return state && state->done.load(std::memory_order_acquire); }
    /// Blocks until the result is there or the workers have been stopped.
    void Wait() const {
        while (!IsDone() && !WorkersMustStop()) std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    /// Returns a default value until the result is there.
    const T& Result() const {
        static const T none{};
        return IsDone() ? state->result : none;
    }

private:
    struct State {
        T result{};
        std::atomic<bool> done = false;
    };
    void Finish(T result) {
        state->result = std::move(result);
        state->done.store(true, std::memory_order_release);
    }
    std::shared_ptr<State> state;
};
