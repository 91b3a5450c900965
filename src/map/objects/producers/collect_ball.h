#pragma once

#include "config/row.h"
#include "engine/scene/component.h"

class MapObject;
class Sprite;
struct MapObjectData;

/// The yield of a harvest while a creature carries it.
class CollectBall : public Component {
public:
    void Init(RowPtr<MapObjectData> article, MapObject& carrier);
    /// Makes the creature put the yield down.
    void UnloadingMapObject();

    Ref<Sprite> mapObjectIcon;
    RowPtr<MapObjectData> data;
    Ref<MapObject> monsterObject;

    BOOST_DESCRIBE_CLASS(CollectBall, (Component), (mapObjectIcon), (), ())
};
