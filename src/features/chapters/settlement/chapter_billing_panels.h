#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class GemBar;
class Image;
class Label;

/// Shows the best score and the score of this run. Not used after a won stage of a challenge.
class ChapterBillingGeneralInterface : public Component {
public:
    static constexpr Vec2 BaseScoreValueText_InitPos{120, 39}, ScoreValueText_InitPos{120, 39};

    Event<void()> Event_GeneralModelContinueButtonClick;

    void OpenInterface();
    void Created() override;

    Ref<Image> baseScoreIcon, scoreIcon;
    Ref<Label> baseScoreNameText, baseScoreValueText, scoreNameText, scoreValueText;
    Ref<Button> continueButton;

private:
    void PlayAnimation();
    void PlayScoreSequence();
    void OnContinueButtonClick();

    Sequence scores;

    BOOST_DESCRIBE_CLASS(ChapterBillingGeneralInterface, (Component),
                         (baseScoreIcon, scoreIcon, baseScoreNameText, baseScoreValueText, scoreNameText,
                          scoreValueText, continueButton),
                         (), ())
};

struct ChapterStageReward {
    int id = 0;
    int doublingPrice = 0;
};
/// Returns the reward of the stage that has just been won.
ChapterStageReward PresentStageReward();

/// Shows the reward of a challenge's stage, which can be doubled for gems. The continue button also grants the stage's
/// star.
class ChapterBillingChallengeInterface : public Component {
public:
    static constexpr float RewardObject2_Init_X = 100;

    Event<void()> Event_ChallengeContinueButtonClick;

    void OpenInterface();
    void Created() override;

    std::vector<Ref<Image>> rewardObjectImages;  ///< the reward, and the copy that appears when it is doubled
    Ref<Label> rewardObjectNameText, priceText;
    Ref<GemBar> gemBar;
    Ref<Button> continueButton, doubleRewaredButton;
    Ref<Image> doubleDiamondIcon, doubleRewaredButtonBackground;

private:
    void RefreshPrice();
    void OnDoubleRewaredButtonClick();
    void MoveApart(std::size_t image, float x);
    void OnContinueButtonClick();

    bool isDouble = false;

    BOOST_DESCRIBE_CLASS(ChapterBillingChallengeInterface, (Component),
                         (rewardObjectImages, rewardObjectNameText, priceText, gemBar, continueButton,
                          doubleRewaredButton, doubleDiamondIcon, doubleRewaredButtonBackground),
                         (), ())
};
