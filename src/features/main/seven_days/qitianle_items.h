#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "features/activities/seven_days/qitianle_records.h"

class Button;
class Image;
class Label;
class PlunderDailyRewardItem;
class PlunderDailyRewardShowItem;
class QelSlider;
enum class PlunderRewardState : int;

/// A day's tab in the window of the seven-day event.
class QitianleUI_DailyItem : public Component {
public:
    void RefreshItem(const QitianleUI_DailyItemData& day);
    void Created() override;

    Ref<Image> bgImage;
    Ref<Label> dailyText;
    Ref<SceneObject> lockSceneObject, selectSceneObject, redPoint;
    Ref<Button> itemButton;

private:
    void RefreshRedPoint();

    QitianleUI_DailyItemData data;

    BOOST_DESCRIBE_CLASS(QitianleUI_DailyItem, (Component),
                         (bgImage, dailyText, lockSceneObject, selectSceneObject, redPoint, itemButton), (), ())
};

/// A row in the task list of the seven-day event.
class QitianleUI_TaskItem : public Component {
public:
    static constexpr std::string_view Button_Sprite_Bule_Name = "activity_buy_button",
                                      Button_Sprite_Bule_Green = "qitianle_button_recieve";

    void RefreshItem(const QitianleUI_TaskItemData& task);

    Ref<Image> sliderValue, rewardIcon, revieveButtonImage;
    Ref<Label> sliderValueText, sliderDesText, rewardCountText, revieveButtonText;
    Ref<Button> revieveButton;

    BOOST_DESCRIBE_CLASS(QitianleUI_TaskItem, (Component),
                         (sliderValue, rewardIcon, revieveButtonImage, sliderValueText, sliderDesText, rewardCountText,
                          revieveButtonText, revieveButton),
                         (), ())
};

/// The points of the selected day, with its three stage rewards.
class Qitianle_StageRewardCompent : public Component {
public:
    void Create();
    void Show();
    /// Shows the stages up to this one as ready to claim, and the others as locked.
    void RefreshedDailyRewardsUI(int stage);

    Ref<QelSlider> dailyTaskStageProgress;
    Ref<PlunderDailyRewardShowItem> dailyTaskRewardShowItem;
    std::vector<Ref<PlunderDailyRewardItem>> dailyTaskRewardItemList;
    Ref<SceneObject> icon;  ///< the points of a claimed task fly to this icon
    Ref<Label> dayPointsText;

private:
    void EventStageTagetChange();
    void EventScoreChange();
    void EventRecieveRewardClick(int stage, PlunderRewardState state);

    BOOST_DESCRIBE_CLASS(Qitianle_StageRewardCompent, (Component),
                         (dailyTaskStageProgress, dailyTaskRewardShowItem, dailyTaskRewardItemList, icon,
                          dayPointsText),
                         (), ())
};
