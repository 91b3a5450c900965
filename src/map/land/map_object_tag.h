#pragma once

#include <string>

#include "engine/scene/component.h"

/// Stores the name of the pool to which a piece of land, turf, seal or bridge returns.
class MapObjectTag : public Component {
public:
    std::string poolKey;

    BOOST_DESCRIBE_CLASS(MapObjectTag, (Component), (poolKey), (), ())
};
