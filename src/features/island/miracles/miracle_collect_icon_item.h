#pragma once

#include "engine/scene/component.h"

class MapObject;

/// Floats over a miracle that has something to collect.
class MiracleCollectIconItem : public Component {
public:
    void Init(MapObject& mapObject);

    BOOST_DESCRIBE_CLASS(MiracleCollectIconItem, (Component), (), (), ())
};
