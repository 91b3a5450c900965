/*
 * Declares the window that announces a forced lesson. `OnShow` receives the lesson's section as a
 * `std::any`, and `section` keeps a `TutorialSection` for the window's later calls.
 */
#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
enum class TutorialSection : int;

/// Explains the next forced lesson by a picture and a few words. Its parameter is the lesson's `TutorialSection`.
class NewMandatoryGuideUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    Ref<SceneObject> oneSceneObject, twoSceneObject, threeSceneObject;
    Ref<Label> titleText, titleDesText, oneTitleDesText, twoTitleDesText, oneTitleDesText2, twoTitleDesText2,
        goButtonText;
    Ref<Image> guideImage;
    Ref<Button> goButton;

private:
    void OnGoButtonClick();

    TutorialSection section{};

    // Lists the public fields for reflection. A field that is renamed or removed above must be
    // changed here too, or this no longer compiles. `section` is left out because it is runtime
    // state.
    BOOST_DESCRIBE_CLASS(NewMandatoryGuideUICtrl, (UIBase),
                         (oneSceneObject, twoSceneObject, threeSceneObject, titleText, titleDesText, oneTitleDesText,
                          twoTitleDesText, oneTitleDesText2, twoTitleDesText2, goButtonText, guideImage, goButton),
                         (), ())
};
