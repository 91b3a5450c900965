#pragma once

#include <string>

#include "engine/scene/component.h"

/// Names the pool that a piece of land, turf, seal or bridge goes back to.
class MapObjectTag : public Component {
public:
    std::string poolKey;

    BOOST_DESCRIBE_CLASS(MapObjectTag, (Component), (poolKey), (), ())
};
