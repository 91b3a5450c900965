#pragma once

#include <functional>
#include <string_view>

#include "engine/motion/tween.h"

struct TipFlyMessage;

/// Movements that several features share.
class AnimMgr {
public:
    /// Takes all floating texts of battles off the screen.
    static void RecycleAllFightingTipList();
    /// One line that floats up and fades.
    static void PlayThirdLevelTip(std::string_view text);

    /// Fades the text in, holds it and fades it out.
    static Sequence SecondLevelTipAnimation(Label& label, std::function<void()> callBack);
    /// An icon flies to where it is counted.
    static void PlayTipFlyAnimation(const TipFlyMessage& message);
};
