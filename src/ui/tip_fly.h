#pragma once

#include "engine/scene/component.h"

/// The icon that flies.
class TipFly : public Component {
    BOOST_DESCRIBE_CLASS(TipFly, (Component), (), (), ())
};
