#pragma once

#include <memory>

#include "ui/lists/qel_wrap_content_item.h"

class Button;
class HandBookRewardData;
class Image;
class ProgressBar;
class RewardRow;

/// One row in the list of handbook rewards. It shows the next tier, with a button to claim it.
class HandBookRewardItem : public QelWrapContentItem {
public:
    void Show(std::shared_ptr<HandBookRewardData> line);

    void Created() override;

    Ref<Image> icon, recieveButtonImage;
    Ref<Label> desText, sliderText;
    Ref<ProgressBar> sliderValue;
    Ref<Button> recieveButton;
    Ref<SceneObject> rewardAllRecieve;
    Ref<RewardRow> handBookReward_RewardItems;

private:
    void Claim();

    std::shared_ptr<HandBookRewardData> data;

    BOOST_DESCRIBE_CLASS(HandBookRewardItem, (QelWrapContentItem),
                         (icon, recieveButtonImage, desText, sliderText, sliderValue, recieveButton, rewardAllRecieve,
                          handBookReward_RewardItems),
                         (), ())
};
