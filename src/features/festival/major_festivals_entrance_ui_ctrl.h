#pragma once

#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// The festival's hub, with the time left and the buttons for the pass, the chapters and the lottery.
class MajorFestivalsEntranceUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    Ref<SceneObject> panel;
    Ref<Button> closeButton;
    Ref<Label> titleText, titleTimeText;
    // In these names, "easter" means the pass, "level change" the chapters, and "lucky challenge" the lottery.
    Ref<Label> easterTitleText, levelChangeTitleText, luckyChallengeTitleText;
    Ref<Button> easterEnterButton, levelChangeEnterButton, luckyChallengeEnterButton;
    Ref<Label> easterEnterButtonText, levelChangeEnterButtonText, luckyChallengeButtonText;
    Ref<SceneObject> easterEnterBreath, levelChangeEnterBreath, luckyChallengeEnterBreath;
    Ref<Image> easterStreamerImage, luckyStreamerImage;

private:
    void RefreshHighlights();
    void EnterChapter();

    Tween easterSequence, luckyChallengeSequence;
    int shownSeconds = 0;

    BOOST_DESCRIBE_CLASS(MajorFestivalsEntranceUICtrl, (UIBase),
                         (panel, closeButton, titleText, titleTimeText, easterTitleText, levelChangeTitleText,
                          luckyChallengeTitleText, easterEnterButton, levelChangeEnterButton, luckyChallengeEnterButton,
                          easterEnterButtonText, levelChangeEnterButtonText, luckyChallengeButtonText,
                          easterEnterBreath, levelChangeEnterBreath, luckyChallengeEnterBreath, easterStreamerImage,
                          luckyStreamerImage),
                         (), ())
};
