/*
 * Runs tasks on one shared component, which is taken from the scene or created on a new object at
 * the first use.
 */
#include "core/time/frame_task_util.h"

#include "engine/scene/register.h"
#include "engine/scene/scene.h"

template class RegisterClass<FrameTaskUtil>;

constinit Ref<FrameTaskUtil> FrameTaskUtil::mInstance;
constinit bool FrameTaskUtil::hasDestroyed = false;

TaskHandle FrameTaskUtil::DoFrameTask(Task task, std::function<void()> callback) {
    return StartTask(instance(), std::move(task), std::move(callback));
}

FrameTaskUtil& FrameTaskUtil::instance() {
    if (!mInstance) mInstance = Scene::Find<FrameTaskUtil>();
    if (!mInstance) mInstance = &SceneObject::Create("FrameTaskTool").Add<FrameTaskUtil>();
    return *mInstance;
}

void FrameTaskUtil::Created() {
    // A component that is already in use keeps its role when another one is created.
    if (!mInstance) mInstance = this;
}

void FrameTaskUtil::Destroyed() {
    // This is never set back to false, even if `instance` creates a new component later.
    hasDestroyed = true;
}
