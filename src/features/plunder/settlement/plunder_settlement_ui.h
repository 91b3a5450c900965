#pragma once

#include <vector>

#include "core/text/hex_color.h"
#include "engine/scene/task.h"
#include "ui/windows/ui_base.h"

class AlphaGroup;
class Button;
class Image;
class Label;
class Rectangle;
class SegmentProgress;
class Skeleton;

/// Shows the result of a raid or a challenge: the stars, the trophies and the loot appear one after another. All values
/// come from `PlunderInProgressModel`. Also reports the result to the player's tasks.
class PlunderSettlementUI : public UIBase {
public:
    /// Values of the parameter; without a parameter, it is `kAfterRaid`.
    static constexpr int kAfterRaid = 0, kAfterChallenge = 1;

    static constinit Event<void(int)> Event_ReturnPlunderUIButtonClick;  ///< sent with `openMode`
    static constinit bool prohibitTip;  ///< true during the presentation, when no button works
    static constinit int openMode;

    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;

    void OnReturnPlunderButton();
    void OnRewardButtonClick();
    void OnShowHurtMsgButtonClick();

    Color failColorDown = HexColor(0x3964A9), winColorDown = HexColor(0x9A4B1B);
    Ref<SceneObject> mask, background, vipShow, playAnimator;
    Ref<Image> backgroundPart1_1, backgroundPart1_2, backgroundPart2, settlementBGImage;
    std::vector<Ref<Image>> bGImageList;
    Ref<Label> resultWinText, streakResultText, streakTrophyMountText;
    Ref<Skeleton> winAnimation, loseAnimation;
    Ref<AlphaGroup> upBG, starFail, returnPlunderUIButton;
    std::vector<Ref<Image>> starImageList;
    std::vector<Ref<SceneObject>> threePartical;  ///< one for each star
    std::vector<Ref<SceneObject>> firepartical;   ///< two for a win, followed by two for a loss
    std::vector<Ref<SceneObject>> injection;      ///< shown for a win
    std::vector<Ref<SceneObject>> winParticles;   ///< one pair for each event "shoot" of `winAnimation`
    Ref<Image> trophyImage, rewardIconImage;
    Ref<Button> rewardButton, showHurtMsgButton, returnPlunderButton;
    Ref<SegmentProgress> segmentSceneObject;

private:
    void InitUI();
    void ShowBanner();
    void ShowTrophyChange();
    void ShowReward();
    void InitAnimation();
    void ShowEffects();
    Task playAnimation();
    void PlayResultAnimation();
    float PlayStars();  ///< returns the seconds until the other parts may appear
    void PlayReveal();
    void HandleAnimationStateEvent(const std::string& event);
    void Event_UIHide(UIBase& hidden);

    std::size_t particlePlayIndex = 0;
    TaskHandle presentation;

    BOOST_DESCRIBE_CLASS(PlunderSettlementUI, (UIBase),
                         (failColorDown, winColorDown, mask, background, vipShow, playAnimator, backgroundPart1_1,
                          backgroundPart1_2, backgroundPart2, settlementBGImage, bGImageList, resultWinText,
                          streakResultText, streakTrophyMountText, winAnimation, loseAnimation, upBG, starFail,
                          returnPlunderUIButton, starImageList, threePartical, firepartical, injection, winParticles,
                          trophyImage, rewardIconImage, rewardButton, showHurtMsgButton, returnPlunderButton,
                          segmentSceneObject),
                         (), ())
};
