#pragma once

#include <vector>

#include "ui/windows/ui_base.h"

class Button;
class GemBar;
class Image;
class Label;
class QelSlider;
class RewardRow;
class Skeleton;
class YearAttendancePrograssRewardItem;
class YearAttendanceRewardArrayItem;
class YearAttendanceTag;

/// The sign-in calendar: a tab for each day, the free reward and the packages of the selected day, and a progress bar
/// of the packages bought.
class YearAttendanceUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void RefreshAssignDay(int dayIndex);

    Ref<Label> titleText1, titleText2;
    Ref<YearAttendanceTag> attendanceTag;  ///< the first tab; the others are copies of it
    Ref<GemBar> diamondBar;
    Ref<QelSlider> progressSlider;
    Ref<Skeleton> progressSkeleton, blackUnLockSkeleton, unLockItemCSkeleton;
    Ref<YearAttendanceRewardArrayItem> rewardItemA, rewardItemB, rewardItemC;
    Ref<SceneObject> packagesLock;
    Ref<RewardRow> dailyRewards;
    Ref<Button> signButton, retroactiveButton;
    Ref<Image> signButtonImage;
    Ref<Label> signButtonText, retroactiveButtonText;
    Ref<YearAttendancePrograssRewardItem> prograssItemValue;

private:
    void MakeTabs();
    void RefreshTabs();
    void RefreshPackages(int dayIndex);
    void RefreshMarkers();
    void MoveProgress();
    bool RefusesSigning() const;
    bool IsItemCDue() const;
    void PlayUnlock(Skeleton& view);
    void PlayUnLockItemCSkeleton();

    void OnSignButtonClick();
    void OnRetroactiveButtonClick();
    void Event_TagClickHandler(YearAttendanceTag& tab);
    void Event_OneDayOverHandler();
    void Event_SignInSuccessfulHandler();
    void Event_SignInUIShowOverSuccessfulHandler();
    void Event_RechargeSuccessfulHandler();
    void Event_RechargeShowOverSuccessfulHandler();

    std::vector<Ref<YearAttendanceTag>> rewardList;
    /// The index of the selected day. Not a pointer, because the model may replace its days while the window is open.
    int chosenDay = 0;

    BOOST_DESCRIBE_CLASS(YearAttendanceUICtrl, (UIBase),
                         (titleText1, titleText2, attendanceTag, diamondBar, progressSlider, progressSkeleton,
                          blackUnLockSkeleton, unLockItemCSkeleton, rewardItemA, rewardItemB, rewardItemC, packagesLock,
                          dailyRewards, signButton, retroactiveButton, signButtonImage, signButtonText,
                          retroactiveButtonText, prograssItemValue),
                         (), ())
};
