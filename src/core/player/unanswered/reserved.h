#pragma once

#include <memory>
#include <utility>

#include "core/app/dm_data_id.h"

/// A price whose request has no answer yet.
class Reserved {
public:
    /// `isTaken`: it has left the purse already. Else it stays there, but nothing else can be paid with it.
    Reserved(int currency, int amount, bool isTaken);
    ~Reserved();
    Reserved(const Reserved&) = delete;
    Reserved& operator=(const Reserved&) = delete;

    void Release();
    /// How much more of this currency the purse would hold without the prices that wait for their answers.
    static int Of(int currency);

private:
    void GiveBack();

    int currency, amount;
    bool isTaken;
};

template <class Handler>
auto ReleasingFirst(std::shared_ptr<Reserved> price, Handler handler) {
    return [price = std::move(price), handler = std::move(handler)](const auto& answer) {
        price->Release();
        handler(answer);
    };
}

/// For the request that leaves next, if its handler takes the price: gives back that handler.
template <class Handler>
auto Reserving(int currency, int price, Handler handler) {
    return ReleasingFirst(std::make_shared<Reserved>(currency, price, false), std::move(handler));
}
template <class Handler>
auto ReservingGems(int price, Handler handler) {
    return Reserving(static_cast<int>(DMDataID::Gem), price, std::move(handler));
}
/// For a price in gems that is taken at once, and comes back after a failure.
template <class Handler>
auto GemsPaidAhead(int price, Handler handler) {
    return ReleasingFirst(std::make_shared<Reserved>(static_cast<int>(DMDataID::Gem), price, true), std::move(handler));
}
