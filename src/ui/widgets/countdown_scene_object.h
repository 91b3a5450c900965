#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class MapObject;
class TipFly;
struct TipFlyMessage;

/// Shows the time that is left in a timed chapter.
class CountdownSceneObject : public Component {
public:
    Event<void()> Event_OnClick;

    void RefreshValueWithoutAnimation();
    void RefreshValueWithAnimation(int /*diff*/) {}

    /// The next two functions let an icon fly to the clock when the player gets more time.
    void PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount);
    void PlayFlyInAnimationFromMap(const MapObject& mapObject, int changeCount);

    void FirstStep() override;

    Ref<Button> button;
    Ref<Image> icon;
    Ref<Label> timeText;
    Ref<Image> sliderValue;

private:
    void Response_ChapterTimeChanged(int added, int left);
    void FlyIn(TipFlyMessage message, int count);
    void TipFlyCallback(TipFly& arrived);

    BOOST_DESCRIBE_CLASS(CountdownSceneObject, (Component), (button, icon, timeText, sliderValue), (), ())
};
