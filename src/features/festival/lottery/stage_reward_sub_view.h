#pragma once

#include <span>
#include <vector>

#include "engine/scene/component.h"
#include "features/festival/lottery/stage_reward_item.h"

class QelSlider;
class Rectangle;

/// Shows the luck value of the festival's lottery as a bar, with rewards along it. Each draw raises the luck value.
class StageRewardSubView : public Component {
public:
    /// Takes three numbers for each stage, in order: the luck value needed, the reward's id and its count.
    void Initialize(std::span<const int> stages);
    void RefreshStageRewardValue();
    void RefreshLotteryProgress(bool isAnimation);
    /// Call this after a draw in the lottery: shows a flash, then moves the bar.
    void PlayProgressAnimation();

    void Created() override;
    void Step(float seconds) override;

    Ref<QelSlider> currentProgress;
    Ref<Label> currentProgressText;
    std::vector<Ref<StageRewardItem>> rewardItemList;
    Ref<Rectangle> fillArea;
    Ref<SceneObject> textPosition, vfxPosition;

private:
    std::vector<StageGiftRewardItemData> rewardDataList;

    BOOST_DESCRIBE_CLASS(StageRewardSubView, (Component),
                         (currentProgress, currentProgressText, rewardItemList, fillArea, textPosition, vfxPosition),
                         (), ())
};
