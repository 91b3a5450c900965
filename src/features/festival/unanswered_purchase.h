#pragma once

#include "net/request.h"

/// A purchase for the board of a festival. Only the device has that board and only the server knows whether the price
/// was taken; so if the answer is lost, the next load tells by what is left of the currency.
class UnansweredPurchase {
public:
    /// The handler for the request that leaves next. Nothing has been taken here yet from the currency
    /// (`PlayerDataType`); the object is to come to the map of this index.
    static Request<>::Handler Until(int currency, int price, int item, int map, Request<>::Handler handler);
    /// Once the purse has come from the server. What was paid for lies in a ball on the map where it was bought.
    static void Settle();
};
