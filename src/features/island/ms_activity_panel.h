#pragma once

#include "engine/scene/component.h"

/// The island's offers, one at a time, on its screen.
class MSActivityPanel : public Component {
public:
    void Init() {}  // STUB

    BOOST_DESCRIBE_CLASS(MSActivityPanel, (Component), (), (), ())
};
