#pragma once

#include "engine/scene/component.h"

class Button;
class MapObject;

/// Offers to build a closed building of the island.
class BuildingItem : public Component {
public:
    Ref<Button> button;
    Ref<MapObject> mapobject;  ///< the building

    BOOST_DESCRIBE_CLASS(BuildingItem, (Component), (button), (), ())
};
