#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "protocol/forward.h"

class CommonShopGameData;
struct LimitShopData;

/// The shop.
class ShopUIModel {
public:
    static void LoadGameDataFromServer(const GameProto::Shop_data& data);
    static constinit bool buyingActivityShop;

    /// The offers that expire, by their slots.
    static OrderedMap<int, std::shared_ptr<LimitShopData>>& limitDataDic();
    static void BuyGoods(CommonShopGameData& goods);
    static void BuyGoods(LimitShopData& goods);
    /// Once, when the application starts.
    static void BindEvent();
    /// Gives what a row of the paid goods contains.
    static void BuyPaidGoods(int productId);

    static int GetBuildingShopCanClickCount() { return 0; }
    static int GetEggShopCanClickCount() { return 0; }
    static constinit inline Event<void()> Event_RefreshRedPoint;
};
