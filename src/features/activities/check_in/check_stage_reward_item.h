#pragma once

#include <memory>

#include "core/player/common_reward_data.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class CheckStageGameData;

/// Shows a stage reward on the progress bar below the calendar. Updates itself when the status of the reward changes.
class CheckStageItem : public Component {
public:
    Event<void(const std::shared_ptr<CheckStageGameData>&)> Event_OnItemButtonClick;

    void SetData(const std::shared_ptr<CheckStageGameData>& stage);
    void Created() override;

    Ref<Image> itemImage, lightImage;
    Ref<Label> countText, needDay;
    Ref<Button> itemButton;

private:
    void RefreshUI();

    std::shared_ptr<CheckStageGameData> data;
    Sequence sequeue;

    BOOST_DESCRIBE_CLASS(CheckStageItem, (Component), (itemImage, lightImage, countText, needDay, itemButton), (), ())
};

/// Shows one of the rewards of a stage. Not used at present.
class CheckStageRewardItem : public Component {
public:
    const CommonRewardData& Data() const { return data; }
    void SetData(const CommonRewardData& reward);

    Ref<AlphaGroup> canvas;
    Ref<Image> whiteImage, itemImage;
    Ref<Label> itemCount;

private:
    CommonRewardData data;

    BOOST_DESCRIBE_CLASS(CheckStageRewardItem, (Component), (canvas, whiteImage, itemImage, itemCount), (), ())
};
