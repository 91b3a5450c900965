#pragma once

#include <memory>

#include "engine/scene/component.h"

class ActivityTaskData;

/// The page of an island's offer in the activity list; layout of the same name.
class MSActivityUI : public Component {
public:
    void Init(const std::shared_ptr<ActivityTaskData>&) {}  // STUB

    BOOST_DESCRIBE_CLASS(MSActivityUI, (Component), (), (), ())
};
