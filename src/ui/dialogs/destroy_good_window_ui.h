#pragma once

#include "engine/scene/object.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// Asks before an object of the board is destroyed. Its handle is the parameter.
class DestroyGoodWindowUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void Step(float seconds) override;
    void OnOkButtonClick();
    void OnCancelButtonClick();

    Ref<SceneObject> panel;
    Ref<Label> titleText, desText, okButtonText, cancelButtonText;
    Ref<Image> iconImage;
    Ref<Image> subIconImage;  ///< what a bubble contains
    Ref<Button> okButton, cancelButton;

private:
    UseRef destroyMapObject;  ///< it may leave the board while the player thinks

    BOOST_DESCRIBE_CLASS(DestroyGoodWindowUI, (UIBase),
                         (panel, titleText, desText, okButtonText, cancelButtonText, iconImage, subIconImage, okButton,
                          cancelButton),
                         (), ())
};
