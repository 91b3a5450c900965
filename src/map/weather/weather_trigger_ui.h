#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class MapObject;

/// Asks the player to confirm the use of a weather prop. The parameter of `OnShow` is a `Ref<MapObject>` to the prop.
class WeatherTriggerUI : public UIBase {
public:
    /// Add listeners after showing the window, because each `OnShow` removes them.
    Event<void(MapObject&)> Event_OnActivationButtonClickHandler;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void ShowProp(int id);

    Ref<SceneObject> background;
    Ref<Image> icon;
    Ref<Label> titleText, desText;
    Ref<Button> activationButton, closeButton;

private:
    void OnActivationButtonClick();
    void OnCloseButtonClick();

    UseRef prop;

    BOOST_DESCRIBE_CLASS(WeatherTriggerUI, (UIBase),
                         (background, icon, titleText, desText, activationButton, closeButton), (), ())
};
