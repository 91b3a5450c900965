#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/scene/task.h"

/// Runs frame tasks for code without a scene object of its own.
class FrameTaskUtil : public Component {
public:
    /// The action runs after the task's last step, not after a stop.
    static TaskHandle DoFrameTask(Task task, std::function<void()> callback = nullptr);
    static void DoStopFrameTask(TaskHandle& task) { task.Stop(); }

    /// The one that runs the tasks: from the scene, else made on first use.
    static FrameTaskUtil& instance();
    static bool HasDestroyed() { return hasDestroyed; }

    void Created() override;
    void Destroyed() override;

private:
    static constinit Ref<FrameTaskUtil> mInstance;
    static constinit bool hasDestroyed;
    BOOST_DESCRIBE_CLASS(FrameTaskUtil, (Component), (), (), ())
};
