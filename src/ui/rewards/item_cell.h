#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "ui/rewards/common_reward_data.h"

class Button;
class CommonItemFrame;
class Image;
class Label;

/// An item of any kind in the frame of its rarity, with its count. A tap opens its description.
class ItemCell : public Component {
public:
    /// While this event has a handler, a tap only calls it and does not open the description.
    Event<void()> clicked;

    /// Shows no number if the count is 0.
    void Show(int id, int count = 0);
    void Show(const CommonRewardData& reward) { Show(reward.rewardID, reward.rewardCount); }
    const CommonRewardData& Item() const { return item; }
    void ShowDescription() const;

    // `Show` does not reset what the next three functions have set.
    void SetReceived(bool isReceived);    ///< dims the item and ticks it
    void SetClaimable(bool isClaimable);  ///< puts a light behind the item
    void SetGray(bool isGray);

    void Created() override;

    Ref<CommonItemFrame> cellFrame;
    Ref<Image> cellIcon;
    Ref<Label> cellCount, cellName;
    Ref<SceneObject> cellReceived, cellLight;
    Ref<Button> cellButton;

private:
    void Tapped();

    CommonRewardData item;

    BOOST_DESCRIBE_CLASS(ItemCell, (Component),
                         (cellFrame, cellIcon, cellCount, cellName, cellReceived, cellLight, cellButton), (), ())
};
