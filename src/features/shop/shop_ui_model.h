#pragma once

/// The shop.
class ShopUIModel {
public:
    /// Gives what a row of the paid goods contains.
    static void BuyPaidGoods(int productId);
};
