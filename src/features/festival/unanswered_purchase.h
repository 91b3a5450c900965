#pragma once

#include <map>

#include "net/requests/request.h"

class CommonShopGameData;
struct CommonRewardData;

namespace GameProto {
class Event_buy_shop_product_event;
class Event_buy_special_offer_product_event;
}  // namespace GameProto

/// A purchase for a festival's map. If its answer is lost, only the server knows whether the price was paid, but only
/// the device stores that map. So the next load of the player's data decides: if the price was paid, the goods appear
/// in a trophy ball on the map where they were bought.
class UnansweredPurchase {
public:
    /// Sends the request. The client must not have taken the price yet. `map` is the index of the map that gets the
    /// object.
    static void Buy(const GameProto::Event_buy_special_offer_product_event& offer, int item, int map,
                    Request<>::Handler bought);
    static void Buy(const GameProto::Event_buy_shop_product_event& event, const CommonShopGameData& goods, int map,
                    Request<>::Handler bought);
    /// Delivers the object of a special offer if its price was paid but the answer was lost. Call this when the
    /// player's currencies have arrived from the server.
    static void Settle();
    /// Delivers goods of the shop that were bought but whose answer was lost. Call this when the server has sent how
    /// often each shop row was bought.
    static void SettleGoods(const std::map<int, CommonRewardData>& bought);
};
