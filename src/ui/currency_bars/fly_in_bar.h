#pragma once

#include "engine/scene/component.h"

class Image;
class Label;
class MapObject;
class TipFly;
struct TipFlyMessage;

/// A number at the edge of a screen that the icons of a gain fly to. It follows when they arrive.
class FlyInBar : public Component {
public:
    virtual void RefreshValueWithoutAnimation() = 0;
    virtual void RefreshValueWithAnimation() = 0;
    /// Icons fly in from a window or from the board.
    virtual void PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount);
    void PlayFlyInAnimationFromMap(const MapObject& mapObject, int changeCount);
    void TipFlyCallback(TipFly& arrived);

    Ref<SceneObject> icon;

protected:
    /// The message, bound for this bar.
    TipFlyMessage Addressed(TipFlyMessage message, int count);
    virtual Label& Number() = 0;
    virtual void PlayArrivalSound() {}

    BOOST_DESCRIBE_CLASS(FlyInBar, (Component), (icon), (), ())
};
