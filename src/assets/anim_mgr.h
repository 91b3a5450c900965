#pragma once

#include <functional>

#include "engine/motion/tween.h"

struct TipFlyMessage;

/// Movements that several features share.
class AnimMgr {
public:
    /// Takes all floating texts of battles off the screen.
    static void RecycleAllFightingTipList();
    /// Fades the text in, holds it and fades it out.
    static Sequence SecondLevelTipAnimation(Label& label, std::function<void()> callBack);
    /// An icon flies to where it is counted.
    static void PlayTipFlyAnimation(const TipFlyMessage& message);
};
