#pragma once

#include "engine/ui/touchable.h"

/// Catches touches without being visible.
class Empty4Raycast : public TouchArea {
    BOOST_DESCRIBE_CLASS(Empty4Raycast, (TouchArea), (), (), ())
};
