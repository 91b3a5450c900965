#pragma once

#include "ui/windows/ui_base.h"

class ChapterBillingChallengeInterface;
class ChapterBillingGeneralInterface;
class ChapterBillingSelectRewardInterface;
class Image;
class Skeleton;

/// The settlement window after each run: a banner, the result and, after most wins, reward cards. The rewards are
/// granted when the player leaves the window.
class ChapterBillingPageUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<SceneObject> settlementContent, background, winTitle, loseTitle;
    Ref<Skeleton> skeletonGraphic_Win, skeletonGraphic_Faile;
    Ref<Image> backgroundPart1_1, backgroundPart1_2, backgroundPart2;
    Ref<ChapterBillingChallengeInterface> challengeInterface;
    Ref<ChapterBillingGeneralInterface> generalInterface;
    Ref<ChapterBillingSelectRewardInterface> selectRewardInterface;

private:
    void PlayBanner(bool isWon);
    void OnBannerDone(const std::string& animation);
    void RefreshUI();
    void OnGeneralContinue();
    void BackChapterSelect();

    BOOST_DESCRIBE_CLASS(ChapterBillingPageUICtrl, (UIBase),
                         (settlementContent, background, winTitle, loseTitle, skeletonGraphic_Win,
                          skeletonGraphic_Faile, backgroundPart1_1, backgroundPart1_2, backgroundPart2,
                          challengeInterface, generalInterface, selectRewardInterface),
                         (), ())
};
