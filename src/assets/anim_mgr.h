#pragma once

#include <functional>

#include "engine/motion/tween.h"

/// Movements that several features share.
class AnimMgr {
public:
    /// Fades the text in, holds it and fades it out.
    static Sequence SecondLevelTipAnimation(Label& label, std::function<void()> callBack);
};
