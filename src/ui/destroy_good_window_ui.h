#pragma once

#include "ui/ui_base.h"

class Button;
class Image;
class Label;
class MapObject;

/// Asks before an object of the board is destroyed. Its handle is the parameter.
class DestroyGoodWindowUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnOkButtonClick();
    void OnCancelButtonClick();

    Ref<SceneObject> panel;
    Ref<Label> titleText, desText, okButtonText, cancelButtonText;
    Ref<Image> iconImage;
    Ref<Image> subIconImage;  ///< what a bubble contains
    Ref<Button> okButton, cancelButton;

private:
    Ref<MapObject> destroyMapObject;

    BOOST_DESCRIBE_CLASS(DestroyGoodWindowUI, (UIBase),
                         (panel, titleText, desText, okButtonText, cancelButtonText, iconImage, subIconImage, okButton,
                          cancelButton),
                         (), ())
};
