#pragma once

#include <map>

#include "net/requests/request.h"

class CommonShopGameData;
struct CommonRewardData;

namespace GameProto {
class Event_buy_shop_product_event;
class Event_buy_special_offer_product_event;
}  // namespace GameProto

/// Buys goods for a festival's map. If the answer is lost but the price was paid, the goods are delivered when the
/// player's data is loaded the next time.
class UnansweredPurchase {
public:
    /// `map` is the index of the chapter whose map gets the object.
    static void Buy(const GameProto::Event_buy_special_offer_product_event& offer, int item, int map,
                    Request<>::Handler bought);
    static void Buy(const GameProto::Event_buy_shop_product_event& event, const CommonShopGameData& goods, int map,
                    Request<>::Handler bought);
    /// Call this after loading the player's currencies. Delivers special offers that were paid for, but not delivered
    /// because the answer was lost.
    static void Settle();
    /// Call this with the server's purchase counts by shop row. Delivers shop goods that were bought, but not delivered
    /// because the answer was lost.
    static void SettleGoods(const std::map<int, CommonRewardData>& bought);
};
