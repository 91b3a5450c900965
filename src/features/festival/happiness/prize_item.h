#pragma once

#include <optional>

#include "core/scene/bindable_component.h"
#include "engine/motion/tween.h"
#include "features/festival/happiness/lottery_index_data.h"

class Skeleton;

/// A prize of the happiness draw: in the ring, where the light runs over it, and in the lists of prizes.
class PrizeItem : public BindableComponent {
public:
    void Created() override;
    /// A rarity below 1 stands for the item's own.
    void RefreshUI(int itemId, int rarity, bool isShowLight);
    /// Shows `lotteryIndexData`.
    void ShowEntry();
    /// Turns round after the delay, and shows `lotteryIndexData` when it is seen edge on.
    Sequence& Flip(float delay);
    void Light();
    void MarkAsWon();
    /// Finishes a flip and puts the lights out.
    void EndEffects();

    Ref<Image> itemBg, itemIcon;
    Ref<Label> targetScoreText, rewardCountText;
    Ref<SceneObject> body;
    Ref<Skeleton> refreshPrizes, lotteryLight, lotterySelect, itemUpLight, itemBottomLight;
    std::optional<LotteryIndexData> lotteryIndexData;
    int id = 0;

private:
    Sequence sequence;

    BOOST_DESCRIBE_CLASS(PrizeItem, (BindableComponent),
                         (itemBg, itemIcon, targetScoreText, rewardCountText, body, refreshPrizes, lotteryLight,
                          lotterySelect, itemUpLight, itemBottomLight),
                         (), ())
};
