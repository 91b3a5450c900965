#pragma once

/// The shop.
class ShopUIModel {
public:
    /// Once, when the application starts.
    static void BindEvent();
};
