#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class AlphaGroup;
class Button;
class Image;
class Label;

enum class PlunderRewardState : int { lOCK, WAIT_RECEIVE, RECEIVE };

/// A stage on the bar of the day's raids, 420 long, or on that of the seven-day event, 324 long. It is anchored at the
/// bar's left end. It only shows and reports taps; its window decides and claims.
class PlunderDailyRewardItem : public Component {
public:
    Event<void(int stage, PlunderRewardState state)> Event_RecieveRewardClick;

    void InitUI();
    // Stages count from 1.
    void RefreshUI(PlunderRewardState newState, int newStage);
    void QitianleTaskRefreshUI(PlunderRewardState newState, int newStage);

    Ref<Button> stageButton;
    Ref<Image> lightImage, itemImage;
    Ref<Label> stageText;

private:
    void Show(PlunderRewardState newState, int newStage, int threshold, float x);

    int stage = 0;
    PlunderRewardState state = PlunderRewardState::lOCK;
    Sequence sequeue;

    BOOST_DESCRIBE_CLASS(PlunderDailyRewardItem, (Component), (stageButton, lightImage, itemImage, stageText), (), ())
};

/// The bubble above such a stage that shows what it will give, until the next press.
class PlunderDailyRewardShowItem : public Component {
public:
    void ShowReward(int stage);
    void ShowQitianleReward(int stage);

    void Step(float seconds) override;

    Ref<AlphaGroup> fade;
    Ref<Image> showImage1, mapObjectImage;
    Ref<Label> countText;

private:
    void Appear(float x, bool showsSecond);

    BOOST_DESCRIBE_CLASS(PlunderDailyRewardShowItem, (Component), (fade, showImage1, mapObjectImage, countText), (), ())
};
