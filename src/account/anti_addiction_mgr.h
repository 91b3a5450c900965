#pragma once

#include "engine/scene/component.h"

/// Watches how long minors play and what they spend.
class AntiAddictionMgr : public Component {
    BOOST_DESCRIBE_CLASS(AntiAddictionMgr, (Component), (), (), ())
};
