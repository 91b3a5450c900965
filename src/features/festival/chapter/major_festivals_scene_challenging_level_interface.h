#pragma once

#include "core/scene/bindable_component.h"

class Button;
class Image;
class Label;

/// Tells the player which festival level is needed for the portal to the next chapter.
class MajorFestivalsSceneChallengingLevelInterface : public BindableComponent {
public:
    void FirstStep() override;
    void Show(int neededLevel);

    Ref<Image> passportImage;
    Ref<SceneObject> backGround;
    Ref<Label> TitleText, desText, levelText, okButtonText;
    Ref<Button> okButton, closeButton;

    BOOST_DESCRIBE_CLASS(MajorFestivalsSceneChallengingLevelInterface, (BindableComponent),
                         (passportImage, backGround, TitleText, desText, levelText, okButtonText, okButton,
                          closeButton),
                         (), ())
};
