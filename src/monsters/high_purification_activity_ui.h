#pragma once

#include <memory>

#include "engine/scene/component.h"

class ActivityTaskData;

/// The page of an evolution offer in the activity list; layout of the same name.
class HighPurificationActivityUI : public Component {
public:
    void InitUI(const std::shared_ptr<ActivityTaskData>&) {}  // STUB

    BOOST_DESCRIBE_CLASS(HighPurificationActivityUI, (Component), (), (), ())
};
