#pragma once

class CommonShopGameData;
struct LimitShopData;

/// The shop.
class ShopUIModel {
public:
    static void BuyGoods(CommonShopGameData& goods);
    static void BuyGoods(LimitShopData& goods);
    /// Once, when the application starts.
    static void BindEvent();
    /// Gives what a row of the paid goods contains.
    static void BuyPaidGoods(int productId);
};
