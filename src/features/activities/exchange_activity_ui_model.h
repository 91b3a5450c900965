#pragma once

#include "core/text/hex_color.h"

/// Buys bundles in diamond exchanges (one bundle for gems) and basic exchanges (several bundles).
class ExchangeActivityUIModel {
public:
    // Price colours: `RED_COLOR` if the player cannot afford the price, otherwise `NORMOL_COLOR`.
    static constexpr Color RED_COLOR{0.929f, 0.275f, 0.522f, 1}, NORMOL_COLOR{1, 0.792f, 0.157f, 1};

    /// Buys the bundle at this index, which is always 0 for a diamond exchange.
    static void RequestBuyItem(int cmd, int activityId, int index);
};
