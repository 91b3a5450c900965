#pragma once

#include "engine/scene/component.h"

class Image;
class Label;
class MapObject;
class TipFly;
struct TipFlyMessage;

/// A number at the edge of the screen. When the player gains something, icons fly to the number, and each one updates
/// it on arrival.
class FlyInBar : public Component {
public:
    virtual void RefreshValueWithoutAnimation() = 0;
    virtual void RefreshValueWithAnimation() = 0;
    /// The next two functions let icons fly in from a window or from the board.
    virtual void PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount);
    void PlayFlyInAnimationFromMap(const MapObject& mapObject, int changeCount);
    void TipFlyCallback(TipFly& arrived);

    Ref<SceneObject> icon;

protected:
    /// Returns `message` with this bar as its target. For gems, `count` is the number of icons, and also sets how far
    /// they burst apart. It has no effect on other icons.
    TipFlyMessage Addressed(TipFlyMessage message, int count);
    virtual Label& Number() = 0;
    virtual void PlayArrivalSound() {}

    BOOST_DESCRIBE_CLASS(FlyInBar, (Component), (icon), (), ())
};
