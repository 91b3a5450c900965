#pragma once

#include "engine/scene/component.h"

/// An icon that flies over the island's map.
class MSTipFlyWorld : public Component {
    BOOST_DESCRIBE_CLASS(MSTipFlyWorld, (Component), (), (), ())
};
