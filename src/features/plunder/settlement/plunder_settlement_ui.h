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

/// Closes a raid or a challenge: the result, the stars, the trophies and the loot appear one after another. It only
/// shows what `PlunderInProgressModel` holds, and tells the player's tasks of it.
class PlunderSettlementUI : public UIBase {
public:
    static constexpr int kAfterRaid = 0, kAfterChallenge = 1;  ///< its parameter; without one it is a raid

    static constinit Event<void(int)> Event_ReturnPlunderUIButtonClick;  ///< with `openMode`
    static constinit bool prohibitTip;                                   ///< it is still presenting; no button works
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
    std::vector<Ref<SceneObject>> firepartical;   ///< two for a win, then two for a loss
    std::vector<Ref<SceneObject>> injection;      ///< for a win
    std::vector<Ref<SceneObject>> winParticles;   ///< a pair for each "shoot" of `winAnimation`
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
    float PlayStars();  ///< gives the seconds until the rest may follow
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
