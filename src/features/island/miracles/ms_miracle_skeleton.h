#pragma once

#include "engine/scene/component.h"

/// The animation of a miracle that is being fed.
class MSMiracleSkeleton : public Component {
    BOOST_DESCRIBE_CLASS(MSMiracleSkeleton, (Component), (), (), ())
};
