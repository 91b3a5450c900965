#pragma once

#include "engine/scene/component.h"

/// An icon that flies over the island's windows.
class MSTipFlyUI : public Component {
    BOOST_DESCRIBE_CLASS(MSTipFlyUI, (Component), (), (), ())
};
