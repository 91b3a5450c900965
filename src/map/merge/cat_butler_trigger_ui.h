#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class MapObject;

/// Sets the festival's cat butler to work, or lets him rest. His handle is the parameter; whoever shows the window then
/// adds to the event, which holds for one show.
class CatButlerTriggerUI : public UIBase {
public:
    Event<void(MapObject&)> Event_OnActivationButtonClickHandler;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override {}
    void OnActivationButtonClick();
    void OnCloseButtonClick();

    Ref<SceneObject> panel;
    Ref<Label> titleText, desText, activationButtonText;
    Ref<Image> iconImage;
    Ref<Button> closeButton, activationButton;

private:
    UseRef mapobject;

    BOOST_DESCRIBE_CLASS(CatButlerTriggerUI, (UIBase),
                         (panel, titleText, desText, activationButtonText, iconImage, closeButton, activationButton),
                         (), ())
};
