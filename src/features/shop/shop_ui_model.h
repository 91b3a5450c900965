#pragma once

#include "protocol/forward.h"

class CommonShopGameData;
struct LimitShopData;

/// The shop.
class ShopUIModel {
public:
    static void LoadGameDataFromServer(const GameProto::Shop_data& data);
    static constinit bool buyingActivityShop;

    static void BuyGoods(CommonShopGameData& goods);
    static void BuyGoods(LimitShopData& goods);
    /// Once, when the application starts.
    static void BindEvent();
    /// Gives what a row of the paid goods contains.
    static void BuyPaidGoods(int productId);
};
