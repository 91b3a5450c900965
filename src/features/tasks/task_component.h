#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;

/// The way to the tasks on each map screen, with a star for each of them.
class TaskComponent : public Component {
public:
    Event<void()> Event_OnTaskButtonClick;

    void Created() override;
    void RefreshAllTask() {}  // STUB

    Ref<Button> taskButton;

    BOOST_DESCRIBE_CLASS(TaskComponent, (Component), (taskButton), (), ())
};
