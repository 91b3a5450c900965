#pragma once

#include "features/island/glory/ms_glory_reward_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class ProgressBar;

/// Shows the glory level, and a list of the rewards on two tracks: the free one, and the one for owners of the glory
/// pass. The next special reward is pinned below the list.
class MSGloryUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    void RefreshUI();
    void RefreshReceiveButton();
    void RefreshSpecialReward();

    Ref<Rectangle> normolSceneObject;  ///< contains both tracks
    Ref<ProgressBar> expProgress;
    Ref<Label> expProgressText, currentLevel, receiveRedPointText;
    Ref<Button> activateButton, receiveButton;
    Ref<Image> receiveButtonImage;
    Ref<QelWrapContent> wrapContent;
    Ref<MSGloryRewardItem> specialRewardItem;

private:
    void RefreshRewards();  ///< keeps the scroll position
    void RefreshLevel();
    void ScrollToUnclaimed();
    void ShowPreview(bool isShown);
    void OnActiveButtonClick();
    void OnReceiveButtonClick();

    ListOf<MSGloryRewardItem, MSGloryModel::Reward> rows;

    BOOST_DESCRIBE_CLASS(MSGloryUICtrl, (UIBase),
                         (normolSceneObject, expProgress, expProgressText, currentLevel, receiveRedPointText,
                          activateButton, receiveButton, receiveButtonImage, wrapContent, specialRewardItem),
                         (), ())
};
