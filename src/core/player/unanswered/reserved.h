#pragma once

#include <memory>
#include <utility>

#include "config/dm_data_id.h"

/// Reserves the price of a request that has no answer yet, so that the player cannot spend it on something else. Only
/// gold, stone and gems can be reserved; prices in other currencies are ignored.
class Reserved {
public:
    /// Set `isTaken` if the price has already been subtracted from the player's money.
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

/// Marks the handler of a request that has a price. `Ask` refuses such a handler, because a second tap would pay again.
template <class Handler>
struct Priced : Handler {
    using Price = void;
};

template <class Handler>
auto ReleasingFirst(std::shared_ptr<Reserved> price, Handler handler) {
    return [price = std::move(price), handler = std::move(handler)](const auto& answer) {
        price->Release();
        handler(answer);
    };
}

/// Reserves the price of the next request, and returns the handler to pass to that request. `handler` must subtract the
/// price if the request has succeeded.
template <class Handler>
auto Reserving(int currency, int price, Handler handler) {
    auto releasing = ReleasingFirst(std::make_shared<Reserved>(currency, price, false), std::move(handler));
    return Priced<decltype(releasing)>{std::move(releasing)};
}
template <class Handler>
auto ReservingGems(int price, Handler handler) {
    return Reserving(static_cast<int>(DMDataID::Gem), price, std::move(handler));
}
/// Like `ReservingGems`, but for gems that the caller has already subtracted. `handler` must give them back to the
/// player if the request has failed.
template <class Handler>
auto GemsPaidAhead(int price, Handler handler) {
    return ReleasingFirst(std::make_shared<Reserved>(static_cast<int>(DMDataID::Gem), price, true), std::move(handler));
}
