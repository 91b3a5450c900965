#pragma once

#include "engine/scene/component.h"

/// Tells on the main screen how far the alliance's task has come.
class LeagueTaskComponent : public Component {
public:
    void Initialized() {}  // STUB
    void Reset() {}        // STUB

    BOOST_DESCRIBE_CLASS(LeagueTaskComponent, (Component), (), (), ())
};
