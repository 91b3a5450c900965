#pragma once

#include "engine/scene/component.h"

class Image;
class MapObject;

/// Shows how much gems the player has.
class GemBar : public Component {
public:
    /// Icons fly in from a window or from the board; the number follows when they arrive.
    void PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount);
    void PlayFlyInAnimationFromMap(const MapObject& mapObject, int changeCount);

    BOOST_DESCRIBE_CLASS(GemBar, (Component), (), (), ())
};
