#pragma once

#include "engine/scene/component.h"

/// Watches how long minors play and what they spend.
class AntiAddictionMgr : public Component {
public:
    static bool Initialize(bool certified, bool skipCheck);  ///< whether the player may play now

    BOOST_DESCRIBE_CLASS(AntiAddictionMgr, (Component), (), (), ())
};
