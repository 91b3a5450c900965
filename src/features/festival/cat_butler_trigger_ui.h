#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// A window that switches the festival's cat butler on or off. The parameter of `ShowUI` is a `Ref` to the butler.
class CatButlerTriggerUI : public UIBase {
public:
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
