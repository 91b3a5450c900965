#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <thread>
#include <utility>

/// Runs the job on one of a few shared threads. Jobs may not touch game state; an error ends the job and is logged.
void RunOnWorker(std::function<void()> job);
/// Drops the jobs that wait and returns when the running ones have ended. The program calls it before it ends.
void StopWorkers();
/// For jobs that take long: ends them early.
bool WorkersMustStop();

/// A result that a worker prepares. Frame tasks wait until it is done; copies share it.
template <class T>
class Pending {
public:
    Pending() = default;
    /// Already there.
    explicit Pending(T result) : state(std::make_shared<State>()) { Finish(std::move(result)); }
    /// What the function returns, run on a worker; a default result if it fails.
    static Pending Start(std::function<T()> make) {
        Pending pending;
        pending.state = std::make_shared<State>();
        RunOnWorker([pending, make = std::move(make)]() mutable {
            struct Done {  // also when the function throws
                Pending& pending;
                ~Done() { pending.state->done.store(true, std::memory_order_release); }
            } done{pending};
            pending.state->result = make();
        });
        return pending;
    }

    explicit operator bool() const { return state != nullptr; }
    /// Lets a frame task wait for it like for any request.
    const Pending* operator->() const { return this; }
    bool IsDone() const { return state && state->done.load(std::memory_order_acquire); }
    /// Blocks until it is done, or the workers have been stopped.
    void Wait() const {
        while (!IsDone() && !WorkersMustStop()) std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    /// A default value until it is done.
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
