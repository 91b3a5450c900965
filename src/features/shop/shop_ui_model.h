#pragma once

/// The shop.
class ShopUIModel {
public:
    /// Once, when the application starts.
    static void BindEvent();
    /// Gives what a row of the paid goods contains.
    static void BuyPaidGoods(int productId);
};
