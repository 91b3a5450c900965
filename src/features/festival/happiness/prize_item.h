#pragma once

#include <optional>

#include "core/scene/bindable_component.h"
#include "engine/motion/tween.h"
#include "features/festival/happiness/lottery_index_data.h"

class Skeleton;

/// Shows one prize of the happiness festival's draw, in the ring of `PrizeDrawUICtrl` or in a list of prizes.
class PrizeItem : public BindableComponent {
public:
    void Created() override;
    /// Shows the item. If `rarity` is below 1, the item's own rarity is used.
    void RefreshUI(int itemId, int rarity, bool isShowLight);
    /// Shows `lotteryIndexData`.
    void ShowEntry();
    /// Flips the cell after a delay in seconds. Halfway through the flip, the cell changes to the current
    /// `lotteryIndexData`.
    Sequence& Flip(float delay);
    void Light();
    void MarkAsWon();
    /// Finishes a running flip at once, and hides all effects except the glow that shows the rarity.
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
