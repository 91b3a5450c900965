#pragma once

#include "engine/scene/component.h"

class MapObject;
class Sprite;

/// An event item that hops out of a board object, and then flies to the bar that counts it.
class ThrowItemAnimationPrefab : public Component {
public:
    void Init(int id, const MapObject& mapObject);
    /// Ends the animation at once and returns the item to its pool.
    void RecycleInstance();

    Ref<Sprite> icon;

private:
    void FlyToBar(int id);
    void ReturnToPool();

    Ref<Component> tmpBar;  ///< the bar to fly to; if null, the item vanishes where it lands

    BOOST_DESCRIBE_CLASS(ThrowItemAnimationPrefab, (Component), (icon), (), ())
};
