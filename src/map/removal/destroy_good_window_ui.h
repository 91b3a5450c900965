#pragma once

#include "engine/scene/object.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// Asks whether to destroy an object of the board. The parameter is a `Ref<MapObject>`.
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
    Ref<Image> subIconImage;  ///< if the object is a bubble: picture of its content
    Ref<Button> okButton, cancelButton;

private:
    UseRef destroyMapObject;  ///< null if the object has left the board

    BOOST_DESCRIBE_CLASS(DestroyGoodWindowUI, (UIBase),
                         (panel, titleText, desText, okButtonText, cancelButtonText, iconImage, subIconImage, okButton,
                          cancelButton),
                         (), ())
};
