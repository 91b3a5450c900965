#pragma once

#include "features/main/seven_days/qitianle_items.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

/// The window of the seven-day event: the days, the tasks and stage rewards of the selected day, and the final reward.
class QitianleUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;

    Ref<Label> titleText, desText;
    Ref<Image> rewardIconImage, recieveRewardButtonImage;
    Ref<Label> rewardIconText, recieveRewardButtonText, activePointText;
    Ref<Button> rewardIconButton, recieveRewardButton;
    Ref<SceneObject> activePointSceneObject;
    Ref<QelWrapContent> taskContent, dailyContent;
    Ref<Qitianle_StageRewardCompent> stageRewardCompent;

private:
    void ShowEvent();
    void ShowDay(int day);
    void RefreshUI();
    void EventScoreChange();
    void EventDailyItemStateUnlock();
    void EventUpdateTaskProgress();
    void EventItemBeSelect(const QitianleUI_DailyItemData& day);
    void EevntTaskRewardRevieve(const QitianleUI_TaskItem& row);
    void EevntTaskRewardRevieveCallback(bool isClaimed);
    void TipFlyCallback();
    void GoTo(const QitianleUI_TaskItemData& task);
    void OnRecieveRewardButtonClick();

    ListOf<QitianleUI_DailyItem, QitianleUI_DailyItemData> days;
    ListOf<QitianleUI_TaskItem, QitianleUI_TaskItemData> tasks;
    // Start position and number of the points that fly when a task is claimed.
    Vec3 flyStartPos;
    int count = 0;

    BOOST_DESCRIBE_CLASS(QitianleUICtrl, (UIBase),
                         (titleText, desText, rewardIconImage, recieveRewardButtonImage, rewardIconText,
                          recieveRewardButtonText, activePointText, rewardIconButton, recieveRewardButton,
                          activePointSceneObject, taskContent, dailyContent, stageRewardCompent),
                         (), ())
};
