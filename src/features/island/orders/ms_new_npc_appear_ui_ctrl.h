#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class Skeleton;

/// Introduces an islander that a merge has just created. The window's parameter is the id of the islander's object.
class MSNewNpcAppearUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    Ref<SceneObject> panel, lightImage;
    Ref<Label> nameText, playerDesText;
    Ref<Skeleton> playerSkeleton;
    Ref<Image> playerImage;  ///< shown instead of `playerSkeleton` if the islander has no animated figure
    Ref<Button> okButton;

private:
    void OnOkButtonClick();

    BOOST_DESCRIBE_CLASS(MSNewNpcAppearUICtrl, (UIBase),
                         (panel, lightImage, nameText, playerDesText, playerSkeleton, playerImage, okButton), (), ())
};
