/*
 * Goes through the stored paid requests, sends those that are still unpaid, readable and
 * affordable, and then takes the gems for all of them at once.
 */
#include "net/paid_request.h"

#include "core/app/dm_data_id.h"
#include "core/player/com_util.h"
#include "core/player/unanswered.h"
#include "engine/base/hash.h"
#include "net/request.h"
#include "protocol/messages.h"
#include "protocol/parse.h"

namespace {

struct Paid {
    UnansweredPrice price;
    int cmd = 0;
    std::string type, message;  ///< in Base64
};
BOOST_DESCRIBE_STRUCT(Paid, (), (price, cmd, type, message))

constexpr Unanswered<Paid> kPaid("PaidRequests");
}  // namespace

bool PaidRequest::SendLost() {
    int gems = 0;  // they leave the purse when it has told of all
    kPaid.SettleEach([&](const Paid& paid) {
        const auto message = NewMessage(paid.type);
        if (paid.price.IsPaid() || !message || !message->ParseFromString(FromBase64(paid.message))) return;
        // The purse is untouched during the loop, so gems already promised count too: with 100
        // gems, a request for 60 goes out and a next one for 50 fails, as 100 < 110.
        if (ComUtil::GetDirectModificationDataCount(DMDataID::Gem) < gems + paid.price.amount) return;
        if (Ask(paid.cmd, *message, kPaid.Until(paid, [](const auto&) {}))) gems += paid.price.amount;
    });
    if (gems > 0) ComUtil::ChangeDirectModificationData(DMDataID::Gem, -gems);
    return gems > 0;
}
