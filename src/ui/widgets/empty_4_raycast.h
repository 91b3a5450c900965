#pragma once

#include "engine/ui/touchable.h"

/// Blocks or catches touches without being seen.
class Empty4Raycast : public TouchArea {
    BOOST_DESCRIBE_CLASS(Empty4Raycast, (TouchArea), (), (), ())
};
