#pragma once

#include "engine/scene/component.h"

class MapObject;

/// Says what the tapped object of the island is.
class MSMapObjectDetail : public Component {
public:
    void ShowItemDetailInformation(MapObject*) {}  // STUB

    BOOST_DESCRIBE_CLASS(MSMapObjectDetail, (Component), (), (), ())
};
