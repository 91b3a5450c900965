#pragma once

#include <memory>

#include "engine/scene/component.h"

class ActivityTaskData;

/// The brick-breaker's page in the activity list.
class HitBrickActivityUI : public Component {
public:
    void Init() {}  // STUB

    BOOST_DESCRIBE_CLASS(HitBrickActivityUI, (Component), (), (), ())
};
