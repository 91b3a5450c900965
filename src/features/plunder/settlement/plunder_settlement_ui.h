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

/// Shows the result of a raid or a challenge, and counts it for the player's tasks. The values come from
/// `PlunderInProgressModel`.
class PlunderSettlementUI : public UIBase {
public:
    /// Pass one of these when showing the window. The default is `kAfterRaid`.
    static constexpr int kAfterRaid = 0, kAfterChallenge = 1;

    /// raised when the player leaves the window; passes `openMode`
    static constinit Event<void(int)> Event_ReturnPlunderUIButtonClick;
    static constinit bool prohibitTip;  ///< true during the opening animation; the buttons then do nothing
    static constinit int openMode;

    /// Counts a won raid for the seven-day event and the alliance's task.
    static void CountWin();

    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;

    void OnReturnPlunderButton();
    void OnRewardButtonClick();
    void OnShowHurtMsgButtonClick();

    Color failColorDown = HexColor(0x3964A9), winColorDown = HexColor(0x9A4B1B);
    Ref<SceneObject> mask, background, vipShow;
    Ref<Image> backgroundPart1_1, backgroundPart1_2, backgroundPart2, settlementBGImage;
    std::vector<Ref<Image>> bGImageList;
    Ref<Label> resultWinText, streakResultText, streakTrophyMountText;
    Ref<Skeleton> winAnimation, loseAnimation;
    Ref<AlphaGroup> upBG, starFail, returnPlunderUIButton;
    std::vector<Ref<Image>> starImageList;
    std::vector<Ref<SceneObject>> threePartical;  ///< particle bursts, one for each star
    std::vector<Ref<SceneObject>> firepartical;   ///< the first two are for a win, the others for a loss
    std::vector<Ref<SceneObject>> injection;      ///< shown for a win
    std::vector<Ref<SceneObject>> winParticles;   ///< shown in pairs, one pair for each "shoot" event of `winAnimation`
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
    float PlayStars();  ///< returns the seconds to wait before the next step
    void PlayReveal();
    void HandleAnimationStateEvent(const std::string& event);
    void Event_UIHide(UIBase& hidden);

    std::size_t particlePlayIndex = 0;
    TaskHandle presentation;

    BOOST_DESCRIBE_CLASS(PlunderSettlementUI, (UIBase),
                         (failColorDown, winColorDown, mask, background, vipShow, backgroundPart1_1, backgroundPart1_2,
                          backgroundPart2, settlementBGImage, bGImageList, resultWinText, streakResultText,
                          streakTrophyMountText, winAnimation, loseAnimation, upBG, starFail, returnPlunderUIButton,
                          starImageList, threePartical, firepartical, injection, winParticles, trophyImage,
                          rewardIconImage, rewardButton, showHurtMsgButton, returnPlunderButton, segmentSceneObject),
                         (), ())
};
