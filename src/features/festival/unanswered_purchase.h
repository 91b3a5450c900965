#pragma once

#include <map>

#include "net/request.h"

class CommonShopGameData;
struct CommonRewardData;

/// A purchase for the board of a festival. Only the device has that board and only the server knows whether the price
/// was taken; so if the answer is lost, what the next load brings tells it. What was paid for then lies in a ball on
/// the map where it was bought.
class UnansweredPurchase {
public:
    /// The handlers for the request that leaves next. Nothing has been taken here yet from the currency
    /// (`PlayerDataType`); the object is to come to the map of this index.
    static Request<>::Handler Until(int currency, int price, int item, int map, Request<>::Handler handler);
    static Request<>::Handler Until(const CommonShopGameData& goods, int map, Request<>::Handler handler);
    /// Once the purse has come from the server.
    static void Settle();
    /// Once it has told how often each row of the shop was bought.
    static void SettleGoods(const std::map<int, CommonRewardData>& bought);
};
