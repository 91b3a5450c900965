#pragma once

#include "engine/scene/component.h"

class MapObject;

/// The button that repairs a ruin of the island.
class CollectRuinItem : public Component {
public:
    Ref<MapObject> mapobject;  ///< the ruin

    BOOST_DESCRIBE_CLASS(CollectRuinItem, (Component), (), (), ())
};
