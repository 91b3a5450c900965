#pragma once

#include "engine/scene/component.h"

class MapObject;
class Sprite;

/// A sign of alarm or puzzlement over a creature. It goes back to its pool by itself.
class MonsterTip : public Component {
public:
    /// Shows alarm if `tipIndex` is 0, otherwise puzzlement. Returns how many seconds the sign is shown.
    float Init(int tipIndex, MapObject& mapObject);
    void Step(float seconds) override;

    Ref<Sprite> tipIcon;

private:
    Ref<MapObject> mapObject;

    BOOST_DESCRIBE_CLASS(MonsterTip, (Component), (tipIcon), (), ())
};
