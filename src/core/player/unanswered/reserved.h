#pragma once

#include <memory>
#include <utility>

#include "core/app/dm_data_id.h"

/// Reserves the price of a request that has no answer yet, so that the player cannot spend it on something else.
class Reserved {
public:
    /// If `isTaken` is true, the player has already paid. Otherwise the player keeps the amount, but cannot pay
    /// anything else with it.
    Reserved(int currency, int amount, bool isTaken);
    ~Reserved();
    Reserved(const Reserved&) = delete;
    Reserved& operator=(const Reserved&) = delete;

    void Release();
    /// Returns the sum of all prices that are reserved in this currency.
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

/// Reserves the price of the next request, and returns the handler for that request. That handler releases the price
/// and then calls `handler`, which subtracts the price if the request has succeeded.
template <class Handler>
auto Reserving(int currency, int price, Handler handler) {
    return ReleasingFirst(std::make_shared<Reserved>(currency, price, false), std::move(handler));
}
template <class Handler>
auto ReservingGems(int price, Handler handler) {
    return Reserving(static_cast<int>(DMDataID::Gem), price, std::move(handler));
}
/// Like `ReservingGems`, but for gems that the caller takes at once and returns if the request fails.
template <class Handler>
auto GemsPaidAhead(int price, Handler handler) {
    return ReleasingFirst(std::make_shared<Reserved>(static_cast<int>(DMDataID::Gem), price, true), std::move(handler));
}
