#pragma once

#include <optional>

#include "core/scene/bindable_component.h"
#include "engine/motion/tween.h"
#include "features/festival/happiness/lottery_index_data.h"

class Skeleton;

/// A prize of the happiness draw. It is used in the ring, where the light runs over it, and in the lists of prizes.
class PrizeItem : public BindableComponent {
public:
    void Created() override;
    /// Shows the item. If `rarity` is below 1, the item's own rarity is used.
    void RefreshUI(int itemId, int rarity, bool isShowLight);
    /// Shows `lotteryIndexData`.
    void ShowEntry();
    /// Flips the cell after the delay. When the cell is seen edge-on, it changes to the current `lotteryIndexData`.
    Sequence& Flip(float delay);
    void Light();
    void MarkAsWon();
    /// Completes a flip and turns off all light effects.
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
