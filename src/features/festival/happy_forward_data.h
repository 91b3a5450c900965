#pragma once

#include "config/row.h"

struct HappinessReward;

/// A reward on the happiness board. Model and windows share it by `std::shared_ptr`.
struct HappyForwardData {
    RowPtr<HappinessReward> data;
    bool get = false;  ///< it has been taken
};
