#pragma once

#include <vector>

#include "engine/scene/component.h"

class Button;
class CommonItemFrame;
class Image;
class Label;

/// A reward for reaching a luck value in the lottery.
struct StageGiftRewardItemData {
    int Index = 0;  ///< from 1
    int NeedCount = 0;
    int RewardID = 0;
    int RewardCount = 0;
};

/// Shows a reward beside the bar of the luck value.
class StageRewardItem : public Component {
public:
    const StageGiftRewardItemData& Data() const { return data; }
    void SetData(const StageGiftRewardItemData& newData);
    void RefreshUI();
    void SetReceived(bool isReceived);

    void Created() override;

    Ref<CommonItemFrame> rewardFrame;
    Ref<Button> rewardButton;
    std::vector<Ref<Image>> rewardIcon;
    Ref<Label> needCount;
    Ref<SceneObject> received;

private:
    StageGiftRewardItemData data;

    BOOST_DESCRIBE_CLASS(StageRewardItem, (Component), (rewardFrame, rewardButton, rewardIcon, needCount, received), (),
                         ())
};
