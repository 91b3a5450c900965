#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class MapObject;

/// Asks before an object that changes the weather is used up. Its parameter is the `Ref<MapObject>`.
class WeatherTriggerUI : public UIBase {
public:
    /// To be bound after the window is shown: each show forgets the listeners.
    Event<void(MapObject&)> Event_OnActivationButtonClickHandler;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void ShowProp(int id);

    Ref<SceneObject> background;
    Ref<Image> icon;
    Ref<Label> titleText, desText, activationText;
    Ref<Button> activationButton, closeButton;

private:
    void OnActivationButtonClick();
    void OnCloseButtonClick();

    UseRef prop;

    BOOST_DESCRIBE_CLASS(WeatherTriggerUI, (UIBase),
                         (background, icon, titleText, desText, activationText, activationButton, closeButton), (), ())
};
