#include "net/line/thread_util.h"

#include "core/log/debug.h"
#include "engine/scene/register.h"

template class RegisterClass<ThreadUtil>;

namespace {
constinit Ref<ThreadUtil> instance;

ActionQueue& ActionList() {
    // Never destroyed: other threads may still add actions while the program exits.
    static auto* actions = new ActionQueue;
    return *actions;
}
}  // namespace

void ThreadUtil::QueueActionToMainThread(std::function<void()> action) {
    if (!instance) Debug::LogError("Please add ThreadUtil to a active gameObject");
    if (action) ActionList().Add(std::move(action));
}

void ThreadUtil::Created() {
    instance = this;
    ActionList().Clear();
}

void ThreadUtil::Step(float) {
    ActionList().Drain();
}
