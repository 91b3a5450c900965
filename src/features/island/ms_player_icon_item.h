#pragma once

#include "engine/scene/component.h"

/// Floats over an islander who has an order.
class MSPlayerIconItem : public Component {
public:
    BOOST_DESCRIBE_CLASS(MSPlayerIconItem, (Component), (), (), ())
};
