/*
 * Declares the pass window, which holds references to its widgets and little state of its own:
 * levels, scores and claims are read from the festival models. What it does keep are the running
 * animations and the pending claims. The public references are also listed for Boost.Describe at
 * the end, so a new one has to be added there to be described.
 */
#pragma once

#include <vector>

#include "engine/motion/tween.h"
#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class GloryMilestone;
class Image;
class Label;
class QelSlider;
class QelWrapContent;

/// The festival's pass. It shows the rewards of all levels in a free and a paid track.
class MajorFestivalGloryRewardUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<QelSlider> expProgress;
    Ref<Label> expProgressText, currentLevel;
    // Both entries are required: they are read with `at`, which throws if one is missing.
    std::vector<Ref<Image>> gloryIconArray;  ///< the large emblem and the small one
    Ref<SceneObject> gloryRewardVFX;

    Ref<SceneObject> activateHolder, increaseHolder;
    Ref<Button> activateButton, increaseButton;
    Ref<Label> increaseText;
    Ref<Image> streamerImage, arrowLeftImage, arrowRightImage;

    Ref<Button> receiveNormalButton, receiveGloryButton;
    Ref<Image> receiveNormalImage, receiveGloryImage;
    // Each label needs a parent object, which is hidden when the count is 0.
    Ref<Label> normalRedPoint, gloryRedPoint;
    Ref<QelWrapContent> wrapContent;
    Ref<GloryMilestone> milestone;

private:
    void RefreshUI();
    void RefreshLevel();
    void RefreshClaims();
    void FollowList();
    void OnReceiveNormalButtonClick();
    void OnReceiveGloryButtonClick();
    void Claim(bool glory, int firstLevel);
    void PlayActivateAnimation();
    void PlayIncreaseAnimation();
    void ResetArrows(float distance);

    // These are kept because the animations loop and outlive the call that starts them; the next
    // show has to stop them or see that they still run.
    Tween activateSequence, activateSequence2, increaseLevelSequence;
    Request<> freeClaim, gloryClaim;

    BOOST_DESCRIBE_CLASS(MajorFestivalGloryRewardUI, (UIBase),
                         (expProgress, expProgressText, currentLevel, gloryIconArray, gloryRewardVFX, activateHolder,
                          increaseHolder, activateButton, increaseButton, increaseText, streamerImage, arrowLeftImage,
                          arrowRightImage, receiveNormalButton, receiveGloryButton, receiveNormalImage,
                          receiveGloryImage, normalRedPoint, gloryRedPoint, wrapContent, milestone),
                         (), ())
};
