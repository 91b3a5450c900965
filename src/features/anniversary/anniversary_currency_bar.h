#pragma once

#include "engine/scene/component.h"

class MapObject;

/// Shows how much anniversary currency the player has.
class AnniversaryCurrencyBar : public Component {
public:
    void PlayFlyInAnimationFromMap(const MapObject& mapObject, int changeCount);

    BOOST_DESCRIBE_CLASS(AnniversaryCurrencyBar, (Component), (), (), ())
};
