#pragma once

#include <array>
#include <functional>
#include <span>
#include <vector>

#include "engine/motion/tween.h"

class CheckStageRewardItem;
class DailyCheckItem;
class NoviceWelfareItem;

/// Panels of rewards: stamps on what was received, a rolling score, diamonds that fall into the piggy bank.
class RewardMotions {
public:
    using Action = std::function<void()>;

    // The panel's one stamp moves from item to item.
    static void PlayDailyCheckAnimation(DailyCheckItem& item, Image& stamp, Action callBack);
    static void PlayNoviceWalfareAnimation(std::span<const Ref<NoviceWelfareItem>> items, Image& stamp,
                                           Action callBack);
    static void PlayNoviceBackAnimation(std::span<const Ref<Rectangle>> diamonds, Rectangle& piggyBank,
                                        Action callBack);
    static void PlayCheckStageRewardAnimation(std::span<const Ref<CheckStageRewardItem>> items, Action callBack);

    /// Two labels take turns, one coming from below as the other leaves.
    struct Wheel {
        Ref<Label> first, second;
    };
    /// Wheels for hundreds, tens and units, which stop together.
    static void PlaySlotMachineAnimation(int start, int end, const std::array<Wheel, 3>& wheels);
    static void PlaySlotMachineAnimation(const std::vector<int>& digits, const Wheel& wheel, float perTime);
};
