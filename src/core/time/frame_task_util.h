#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/scene/task.h"

/// Runs tasks for code that has no scene object.
class FrameTaskUtil : public Component {
public:
    /// Starts a task. The callback runs after the task's last step, but not if the task is stopped.
    static TaskHandle DoFrameTask(Task task, std::function<void()> callback = nullptr);
    static void DoStopFrameTask(TaskHandle& task) { task.Stop(); }

    /// Returns the scene's `FrameTaskUtil`, and creates it if there is none.
    static FrameTaskUtil& instance();
    static bool HasDestroyed() { return hasDestroyed; }

    void Created() override;
    void Destroyed() override;

private:
    static constinit Ref<FrameTaskUtil> mInstance;
    static constinit bool hasDestroyed;
    BOOST_DESCRIBE_CLASS(FrameTaskUtil, (Component), (), (), ())
};
