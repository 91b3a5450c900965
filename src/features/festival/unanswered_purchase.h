#pragma once

#include <map>

#include "net/requests/request.h"

class CommonShopGameData;
struct CommonRewardData;

namespace GameProto {
class Event_buy_shop_product_event;
class Event_buy_special_offer_product_event;
}  // namespace GameProto

/// A purchase for the board of a festival. Only the device has that board and only the server knows whether the price
/// was taken; so if the answer is lost, what the next load brings tells it. What was paid for then lies in a ball on
/// the map where it was bought.
class UnansweredPurchase {
public:
    /// Send the request. Nothing has been taken here yet; the object is to come to the map of this index.
    static void Buy(const GameProto::Event_buy_special_offer_product_event& offer, int item, int map,
                    Request<>::Handler bought);
    static void Buy(const GameProto::Event_buy_shop_product_event& event, const CommonShopGameData& goods, int map,
                    Request<>::Handler bought);
    /// Once the purse has come from the server.
    static void Settle();
    /// Once it has told how often each row of the shop was bought.
    static void SettleGoods(const std::map<int, CommonRewardData>& bought);
};
