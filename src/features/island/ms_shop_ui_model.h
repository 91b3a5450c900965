#pragma once

/// The island's shop.
class MSShopUIModel {
public:
    /// Once, when the application starts.
    static void Initialize();
};
