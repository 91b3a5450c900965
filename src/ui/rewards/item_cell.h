#pragma once

#include "core/player/common_reward_data.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class CommonItemFrame;
class Image;
class Label;

/// Shows an item of any kind, with its count and a frame that tells how rare the item is. A tap opens its description.
class ItemCell : public Component {
public:
    /// Called when the player taps the cell. If there is a handler, the tap does not open the description.
    Event<void()> clicked;

    /// Shows no number if the count is 0.
    void Show(int id, int count = 0);
    void Show(const CommonRewardData& reward) { Show(reward.rewardID, reward.rewardCount); }
    const CommonRewardData& Item() const { return item; }
    void ShowDescription() const;

    // `Show` does not reset what the next three functions have set.
    void SetReceived(bool isReceived);    ///< dims the item and shows a tick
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
