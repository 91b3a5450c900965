#pragma once

#include <functional>

#include "engine/base/ref.h"

class MSOrderItem;

/// The rewards of a completed island order fly to where they are counted, and the card celebrates.
class IslandOrderMotions {
public:
    /// Set `animationItem` before.
    static void PlayOrderCompeleteAnimation(std::function<void()> callback);
    /// The card's part, a second later.
    static void TipFlyPlayerCallback();

    static constinit Ref<MSOrderItem> animationItem;  ///< none: no card celebrates
};
