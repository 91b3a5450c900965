#include "engine/scene/task.h"

#include <algorithm>
#include <vector>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

namespace task_detail {
struct Run {
    Task task;
    Ref<Component> owner;
    std::function<void()> whenDone;
    std::coroutine_handle<> next;  ///< the innermost nested task, which runs next
    Wait* wait = nullptr;
    /// number of the frame in which the wait began; for EndOfFrame, the value of `endsOfFrames`
    std::int64_t waitingSince = 0;
    bool isRunning = false;  ///< true while the coroutine executes, not while it waits
    bool hasEnded = false;
};
}  // namespace task_detail

using task_detail::Run;

namespace {
std::vector<std::shared_ptr<Run>>& Runs() {
    static auto* runs = new std::vector<std::shared_ptr<Run>>;
    return *runs;
}
std::int64_t endsOfFrames = 0;
std::int64_t livingTasks = 0;

void End(Run& run) {
    if (std::exchange(run.hasEnded, true)) return;
    --livingTasks;
}

/// Runs the task up to its next wait. This loop also resumes nested tasks. If they resumed each other, the stack could
/// overflow.
void Advance(Run& run) {
    run.wait = nullptr;
    run.isRunning = true;
    while (!run.wait && !run.hasEnded && !run.task.Get().done()) run.next.resume();
    run.isRunning = false;
    if (run.hasEnded || run.wait) return;
    End(run);
    if (run.task.Get().promise().error) {
        LogException(run.task.Get().promise().error, run.owner.Get());
    } else if (run.whenDone) {
        Guarded(run.whenDone, run.owner.Get());
    }
}

TaskHandle Start(Component* owner, Task task, std::function<void()> whenDone) {
    if (!task.Get()) return {};
    auto run = std::make_shared<Run>();
    run->next = task.Get();
    task.Get().promise().run = run.get();
    run->task = std::move(task);
    run->owner = owner;
    run->whenDone = std::move(whenDone);
    ++livingTasks;
    Runs().push_back(run);
    Advance(*run);
    return TaskHandle(run);
}

/// Continues the tasks that are due, except those that are started during this call.
template <class IsDue>
void AdvanceAll(IsDue isDue) {
    const std::size_t count = Runs().size();
    for (std::size_t i = 0; i < count; ++i) {
        Run& run = *Runs()[i];
        if (run.hasEnded || run.isRunning || !run.wait || !isDue(run)) continue;
        bool isOver = false;
        if (!Guarded([&] { isOver = run.wait->IsOver(); }, run.owner.Get())) End(run);
        if (isOver && !run.hasEnded) Advance(run);
    }
    DropEndedTasks();
}

void RunTasks() {
    AdvanceAll([](const Run& run) { return !run.wait->untilEndOfFrame && run.waitingSince < FrameClock::Count(); });
}
void RunTasksAtEndOfFrame() {
    const std::int64_t pass = ++endsOfFrames;
    AdvanceAll([&](const Run& run) { return run.wait->untilEndOfFrame && run.waitingSince < pass; });
}
const FrameSystem tasks{Phase::Tasks, &RunTasks};
const FrameSystem tasksAtEndOfFrame{Phase::EndOfFrame, &RunTasksAtEndOfFrame};
}  // namespace

void task_detail::Begin(Run& run, Wait& wait) {
    run.wait = &wait;
    run.waitingSince = wait.untilEndOfFrame ? endsOfFrames : FrameClock::Count();
}

void task_detail::Continue(Run& run, std::coroutine_handle<> next) {
    run.next = next;
}

TaskHandle StartTask(Component& owner, Task task, std::function<void()> whenDone) {
    if (!owner.Object().IsActiveInTree()) {
        LogWarning("A task was not started, because its object is inactive", &owner);
        return {};
    }
    owner.Object().ExpectTasks();
    return Start(&owner, std::move(task), std::move(whenDone));
}

TaskHandle StartTask(Task task, std::function<void()> whenDone) {
    return Start(nullptr, std::move(task), std::move(whenDone));
}

bool TaskHandle::IsRunning() const {
    const auto found = run.lock();
    return found && !found->hasEnded;
}

void TaskHandle::Stop() {
    if (const auto found = run.lock()) End(*found);
}

std::int64_t CountTasks() {
    return livingTasks;
}

void EndTasksOf(SceneObject& object) {
    for (const auto& run : Runs()) {
        if (const Component* owner = run->owner.Get(); owner && &owner->Object() == &object) End(*run);
    }
}

void DropEndedTasks() {
    // Destroy the tasks only when this function returns, because their destructors may start tasks, which changes
    // `runs`.
    std::vector<std::shared_ptr<Run>> ended;
    auto& runs = Runs();
    const auto first = std::stable_partition(runs.begin(), runs.end(),
                                             [](const auto& run) { return !run->hasEnded || run->isRunning; });
    if (first == runs.end()) return;
    ended.assign(std::make_move_iterator(first), std::make_move_iterator(runs.end()));
    runs.erase(first, runs.end());
}
