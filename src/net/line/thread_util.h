#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/scene/queue.h"

/// The way from other threads to the game: any thread leaves an action here, and the main thread runs them all in the
/// next frame, oldest first. The main scene holds the one component.
class ThreadUtil : public Component {
public:
    static void QueueActionToMainThread(std::function<void()> action);

    void Created() override;
    void Step(float seconds) override;

private:
    BOOST_DESCRIBE_CLASS(ThreadUtil, (Component), (), (), ())
};
