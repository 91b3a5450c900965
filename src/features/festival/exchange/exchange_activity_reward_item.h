/*
 * Holds the widgets of one stage row, together with the reward that was drawn last.
 */
#pragma once

#include <vector>

#include "core/player/common_reward_data.h"
#include "engine/scene/component.h"

class Button;
class CommonItemFrame;
class Image;
class Label;

/// One score stage of the exchange festival: its reward, and the score that it needs.
class ExchangeActivityRewardItem : public Component {
public:
    void Created() override;
    void RefreshUI(int index, const CommonRewardData& stageReward);

    Ref<CommonItemFrame> itemFrame;
    Ref<Button> itemButton;
    std::vector<Ref<Image>> itemIcon;
    Ref<Image> scoreIcon;
    // Both score labels get the same text. `RefreshUI` shows `score_Current` on the next target
    // and `score_Other` on the other stages.
    Ref<Label> itemCount, score_Current, score_Other;
    Ref<SceneObject> received, canReceived;

private:
    // Kept from the last `RefreshUI`, because the click handler needs the id afterwards.
    CommonRewardData reward;

    BOOST_DESCRIBE_CLASS(ExchangeActivityRewardItem, (Component),
                         (itemFrame, itemButton, itemIcon, scoreIcon, itemCount, score_Current, score_Other, received,
                          canReceived),
                         (), ())
};
