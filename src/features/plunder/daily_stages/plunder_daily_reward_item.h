#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "ui/widgets/plunder_reward_state.h"

class Button;
class Image;
class Label;

/// Marks one stage on the bar of the day's wins, or on the bar of the seven-day event. Its layout,
/// "PlunderDailyRewardItem", is anchored at the left end of the bar.
class PlunderDailyRewardItem : public Component {
public:
    /// Returns `wins` as a fraction of the wins that the last stage needs. Can be more than 1.
    static float ShareOfWins(float wins);

    void InitUI();
    void RefreshUI(PlunderRewardState newState, int newStage);
    void QitianleTaskRefreshUI(PlunderRewardState newState, int newStage);

    Event<void(int, PlunderRewardState)> Event_RecieveRewardClick;
    Ref<Button> stageButton;
    Ref<Image> lightImage, itemImage;
    Ref<Label> stageText;
    int stage = 0;
    PlunderRewardState state = PlunderRewardState::lOCK;

private:
    void Show(PlunderRewardState newState, int newStage, int threshold, float x);

    Sequence sequeue;

    BOOST_DESCRIBE_CLASS(PlunderDailyRewardItem, (Component), (stageButton, lightImage, itemImage, stageText), (), ())
};

/// The bubble that shows the reward of a stage. Any touch closes it, because it may cover a button. Its layout is
/// "PlunderDailyRewardShowItem".
class PlunderDailyRewardShowItem : public Component {
public:
    void ShowReward(int stage);
    void ShowQitianleReward(int stage);

    void Step(float seconds) override;

    Ref<Image> showImage1, showImage2, mapObjectImage;
    Ref<Label> countText;

private:
    void AppearAt(float x);

    BOOST_DESCRIBE_CLASS(PlunderDailyRewardShowItem, (Component), (showImage1, showImage2, mapObjectImage, countText),
                         (), ())
};
