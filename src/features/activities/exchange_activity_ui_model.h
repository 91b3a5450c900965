#pragma once

#include "core/text/hex_color.h"

/// Buys the bundles of the two kinds of exchange activity.
class ExchangeActivityUIModel {
public:
    // Colours of a price that the player cannot pay, and of one that he can.
    static constexpr Color RED_COLOR{0.929f, 0.275f, 0.522f, 1}, NORMOL_COLOR{1, 0.792f, 0.157f, 1};

    static void InitData();
    /// `index` is that of the bundle; a diamond exchange has only 0.
    static void RequestBuyItem(int cmd, int activityId, int index);
    /// A purchase of this bundle waits for its reply.
    static bool IsExistActivity(int activityId, int index);
};
