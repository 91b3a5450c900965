#pragma once

#include "engine/scene/component.h"

/// The panel of the activities with tasks.
class ActivityTaskUI : public Component {
public:
    void ShowActivity(int activityId);

    BOOST_DESCRIBE_CLASS(ActivityTaskUI, (Component), (), (), ())
};
