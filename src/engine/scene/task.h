#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

#include "engine/scene/frame.h"

class Component;
class SceneObject;

namespace task_detail {
struct Run;

/// The condition that a task waits for. It is stored in the task until the wait is over.
struct Wait {
    virtual bool IsOver() = 0;
    bool untilEndOfFrame = false;

protected:
    ~Wait() = default;
};
void Begin(Run& run, Wait& wait);
void Continue(Run& run, std::coroutine_handle<> next);
}  // namespace task_detail

/// Work that takes several frames: a coroutine that waits with co_await. Pass its parameters by value, and never make
/// it a lambda with captures: references and captures are gone when it continues after a wait.
///     Task Chest::Open(int count) {
///         co_await WaitSeconds(0.5f);
///         while (--count) co_await NextFrame();
///     }
///     StartTask(*this, Open(3));
class [[nodiscard]] Task {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Task() = default;
    explicit Task(Handle handle) : handle(handle) {}
    Task(Task&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Task() {
        if (handle) handle.destroy();
    }
    Handle Get() const { return handle; }

private:
    Handle handle;
};

/// Handle to a started task. It may still be used after the task has ended, and then does nothing.
class TaskHandle {
public:
    TaskHandle() = default;
    explicit TaskHandle(std::weak_ptr<task_detail::Run> run) : run(std::move(run)) {}
    bool IsRunning() const;
    void Stop();  ///< takes effect immediately or, if the task stops itself, at its next wait

private:
    std::weak_ptr<task_detail::Run> run;
};

/// Runs the task immediately up to its first wait, and continues it after each wait. The task does not start if the
/// owner's object is inactive, and ends early if the object is deactivated. `whenDone` is called only if the task
/// reaches its end.
TaskHandle StartTask(Component& owner, Task task, std::function<void()> whenDone = nullptr);
/// Runs a task that has no owner and therefore continues even if the scene changes.
TaskHandle StartTask(Task task, std::function<void()> whenDone = nullptr);

/// Number of tasks that have started and not ended.
std::int64_t CountTasks();

// --- waits

struct NextFrame : task_detail::Wait {
    bool IsOver() override { return true; }
};
/// Waits until the picture of this frame is finished, after layout and drawing.
struct EndOfFrame : task_detail::Wait {
    EndOfFrame() { untilEndOfFrame = true; }
    bool IsOver() override { return true; }
};
/// Waits for a time in seconds, scaled by `FrameClock::TimeScale`.
struct WaitSeconds : task_detail::Wait {
    explicit WaitSeconds(float seconds) : left(seconds) {}
    bool IsOver() override { return (left -= FrameClock::Seconds()) <= 0; }
    float left;
};
/// Waits until the condition is true, checking it once a frame. If it is true at once, the task does not wait.
struct WaitUntil : task_detail::Wait {
    explicit WaitUntil(std::function<bool()> condition) : condition(std::move(condition)) {}
    bool IsOver() override { return condition(); }
    std::function<bool()> condition;
};

// --- coroutine functions that the compiler calls

struct Task::promise_type {
    task_detail::Run* run = nullptr;
    std::coroutine_handle<> caller;  ///< the task that waits for this one
    std::exception_ptr error;

    Task get_return_object() { return Task(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
        struct End : std::suspend_always {
            void await_suspend(Handle ended) noexcept {
                if (ended.promise().caller) task_detail::Continue(*ended.promise().run, ended.promise().caller);
            }
        };
        return End{};
    }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    template <class W>
        requires std::is_base_of_v<task_detail::Wait, W>
    auto await_transform(W wait) {
        struct Waiting {
            W wait;
            bool await_ready() {
                if constexpr (std::is_same_v<W, WaitUntil>) return wait.IsOver();
                return false;
            }
            void await_suspend(Handle handle) { task_detail::Begin(*handle.promise().run, wait); }
            void await_resume() {}
        };
        return Waiting{std::move(wait)};
    }
    /// Waits until another task has ended or was stopped.
    auto await_transform(const TaskHandle& other) {
        return await_transform(WaitUntil([other] { return !other.IsRunning(); }));
    }
    /// Waits for anything that has an IsDone function, such as the request of an asset.
    template <class Request>
        requires requires(Request request) {
            { request->IsDone() } -> std::convertible_to<bool>;
        }
    auto await_transform(const Request& request) {
        return await_transform(WaitUntil([request] { return request->IsDone(); }));
    }
    /// Runs another task as a part of this one, and rethrows its exceptions.
    auto await_transform(Task part) {
        struct Part {
            Task task;
            bool await_ready() { return !task.Get(); }
            void await_suspend(Handle caller) {
                auto& promise = task.Get().promise();
                promise.run = caller.promise().run;
                promise.caller = caller;
                task_detail::Continue(*promise.run, task.Get());
            }
            void await_resume() {
                if (task.Get() && task.Get().promise().error) std::rethrow_exception(task.Get().promise().error);
            }
        };
        return Part{std::move(part)};
    }
};

/// For the engine: ends the tasks that components of this object have started.
void EndTasksOf(SceneObject& object);
/// For the engine: destroys ended tasks and their data.
void DropEndedTasks();
