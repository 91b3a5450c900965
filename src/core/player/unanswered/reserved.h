#pragma once

#include <memory>
#include <utility>

#include "config/dm_data_id.h"

namespace google::protobuf {
class Message;
}

/// Reserves the price of a request that has no answer yet, so that the player cannot spend it on something else. For
/// gold, stone and gems, this raises no event, so labels show them until the next change. Other currencies are taken
/// visibly at once.
class Reserved {
public:
    /// Set `isTaken` if the price has already been subtracted from the player's money.
    Reserved(DMDataID currency, int amount, bool isTaken = false);
    ~Reserved();
    Reserved(const Reserved&) = delete;
    Reserved& operator=(const Reserved&) = delete;

    void Pay();      ///< takes the price
    void Release();  ///< gives it back
    /// Returns the sum of all prices that are reserved in this currency.
    static int Of(DMDataID currency);

    /// False if the reply's status is a refusal. Some refusals count as successes, see `ReplyRow::alsoSucceeds`.
    static bool IsAccepted(const google::protobuf::Message* reply);

private:
    void Withhold(int price);

    DMDataID currency;
    int amount;
    bool isTaken;
};

/// Marks the handler of a request that has a price. `Ask` refuses such a handler, because a second tap would pay again.
template <class Handler>
struct Priced : Handler {
    using Price = void;
};

/// Reserves the price of the next request, and returns the handler to pass to that request. If the server has accepted
/// the request, the price is taken before `handler` runs.
template <class Handler>
auto Paying(DMDataID currency, int price, Handler handler) {
    auto paying = [price = std::make_shared<Reserved>(currency, price),
                   handler = std::move(handler)](const auto& answer) {
        if (answer && Reserved::IsAccepted(answer.reply.Message())) {
            price->Pay();
        } else {
            price->Release();
        }
        handler(answer);
    };
    return Priced<decltype(paying)>{std::move(paying)};
}
