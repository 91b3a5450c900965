#pragma once

#include "core/text/hex_color.h"

/// Buys the bundles of the two kinds of exchange activity.
class ExchangeActivityUIModel {
public:
    // Colours of a price that the player cannot pay (`RED_COLOR`) or can pay.
    static constexpr Color RED_COLOR{0.929f, 0.275f, 0.522f, 1}, NORMOL_COLOR{1, 0.792f, 0.157f, 1};

    static void InitData();
    /// Buys the bundle at this index, which is always 0 for a diamond exchange.
    static void RequestBuyItem(int cmd, int activityId, int index);
    /// True while a purchase of this bundle waits for its reply.
    static bool IsExistActivity(int activityId, int index);
};
