#pragma once

#include "engine/scene/component.h"

/// Marks the cell to which a tap has sent an object.
class MoveTip : public Component {
    BOOST_DESCRIBE_CLASS(MoveTip, (Component), (), (), ())
};
