#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/scene/queue.h"

/// Passes actions from other threads to the main thread, which runs them all in the next frame, oldest first. The main
/// scene holds the only component of this kind.
class ThreadUtil : public Component {
public:
    static void QueueActionToMainThread(std::function<void()> action);

    void Created() override;
    void Step(float seconds) override;

private:
    BOOST_DESCRIBE_CLASS(ThreadUtil, (Component), (), (), ())
};
