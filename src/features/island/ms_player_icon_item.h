#pragma once

#include <memory>

#include "engine/scene/component.h"

struct NPCOrderData;

/// Floats over an islander who has an order.
class MSPlayerIconItem : public Component {
public:
    void Init(const std::shared_ptr<NPCOrderData>&) {}  // STUB

    BOOST_DESCRIBE_CLASS(MSPlayerIconItem, (Component), (), (), ())
};
