#pragma once

#include <array>
#include <functional>
#include <span>
#include <vector>

#include "engine/motion/tween.h"

class CheckStageRewardItem;
class DailyCheckItem;
class NoviceWelfareItem;

/// Animations of reward windows: stamps on received rewards, a rolling score, diamonds that fall into the piggy bank.
class RewardMotions {
public:
    using Action = std::function<void()>;

    // The next two functions stamp each item with the same image, `stamp`, and hide it at the end.
    static void PlayDailyCheckAnimation(DailyCheckItem& item, Image& stamp, Action callBack);
    static void PlayNoviceWalfareAnimation(std::span<const Ref<NoviceWelfareItem>> items, Image& stamp,
                                           Action callBack);
    static Sequence PlayNoviceWelfareCanReceiveAnimation(NoviceWelfareItem& item);  ///< turns the lights behind it
    static void PlayNoviceBackAnimation(std::span<const Ref<Rectangle>> diamonds, Rectangle& piggyBank,
                                        Action callBack);
    static void PlayCheckStageRewardAnimation(std::span<const Ref<CheckStageRewardItem>> items, Action callBack);

    /// A rolling digit: one label rolls in while the other rolls out.
    struct Wheel {
        Ref<Label> first, second;
    };
    /// Rolls the score from `start` to `end`. The wheels are the hundreds, tens and units.
    static void PlaySlotMachineAnimation(int start, int end, const std::array<Wheel, 3>& wheels);
    static void PlaySlotMachineAnimation(const std::vector<int>& digits, const Wheel& wheel, float perTime);
};
