#pragma once

#include "core/time/time_form_data.h"

/// The island's shop.
class MSShopUIModel {
public:
    /// Once, when the application starts.
    static void Initialize();

    static inline TimeFormData timeFormData;  ///< until its offers change
};
