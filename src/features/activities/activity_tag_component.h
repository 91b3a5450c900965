#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"

/// The market's tab of the shop window.
class ActivityTagComponent : public Component {
public:
    void Initialize() {}  // STUB
    void Refresh() {}     // STUB

    BOOST_DESCRIBE_CLASS(ActivityTagComponent, (Component), (), (), ())
};
