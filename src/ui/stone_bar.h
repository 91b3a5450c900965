#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class MapObject;
class QelSlider;
class TipFly;
struct TipFlyMessage;

/// Shows how much stone the player has and how much his stores hold. Stone that he gains counts here only when its
/// icons have arrived.
class StoneBar : public Component {
public:
    Event<void()> Event_OnClick;

    void RefreshValueWithoutAnimation();
    void RefreshValueWithAnimation();
    /// Icons fly in from a window or from the board.
    void PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount);
    void PlayFlyInAnimationFromMap(const MapObject& mapObject, int changeCount);

    void FirstStep() override;

    Ref<Button> button;
    Ref<SceneObject> icon;
    Ref<QelSlider> slider;
    Ref<Label> text;

private:
    void Response_StoneChange(int change);
    void FlyIn(TipFlyMessage message, int count);
    void TipFlyCallback(TipFly& arrived);

    BOOST_DESCRIBE_CLASS(StoneBar, (Component), (button, icon, slider, text), (), ())
};
