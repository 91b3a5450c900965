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
    /// While somebody listens, a tap comes here and opens nothing.
    Event<void()> clicked;

    /// A count of 0 is not written.
    void Show(int id, int count = 0);
    void Show(const CommonRewardData& reward) { Show(reward.rewardID, reward.rewardCount); }
    const CommonRewardData& Item() const { return item; }
    void ShowDescription() const;

    // `Show` leaves these as they are.
    void SetReceived(bool isReceived);    ///< dimmed, with a tick
    void SetClaimable(bool isClaimable);  ///< a light behind it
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
