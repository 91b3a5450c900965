#pragma once

#include <functional>

#include "engine/base/ref.h"

class MSOrderItem;

/// Lets the rewards of a completed island order fly to their counters, and animates its card.
class IslandOrderMotions {
public:
    /// Set `animationItem` before calling this.
    static void PlayOrderCompeleteAnimation(std::function<void()> callback);
    /// Animates the card. Called one second after the rewards have started to fly.
    static void TipFlyPlayerCallback();

    static constinit Ref<MSOrderItem> animationItem;  ///< the card whose order is being completed, or null
};
