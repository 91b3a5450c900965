#pragma once

#include <functional>
#include <string_view>

#include "engine/motion/tween.h"

/// Movements that several features share.
class AnimMgr {
public:
    /// Fades the text in, holds it and fades it out.
    static Sequence SecondLevelTipAnimation(Label& label, std::function<void()> callBack);
    /// One line that floats up over the game.
    static void PlayThirdLevelTip(std::string_view text);
};
