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
constexpr int kGem = static_cast<int>(DMDataID::Gem);

}  // namespace

void PaidRequest::Send(int cmd, const google::protobuf::Message& message, int gems,
                       std::function<void(bool isSucceed)> ended) {
    const auto answered = [ended = std::move(ended)](const Answer<>& answer) {
        if (ended) ended(answer.isSucceed);
    };
    if (gems <= 0) {  // nothing would show that it was booked
        Ask(cmd, message, answered);
        return;
    }
    const Paid paid{UnansweredPrice::Of(kGem, gems, true), cmd, std::string(message.GetTypeName()),
                    ToBase64(message.SerializeAsString())};
    Ask(cmd, message, kPaid.Until(paid, answered));
}

bool PaidRequest::SendLost() {
    bool isSent = false;
    kPaid.SettleEach([&](Paid paid) {
        const auto message = NewMessage(paid.type);
        if (paid.price.IsPaid() || !message || !message->ParseFromString(FromBase64(paid.message))) return;
        if (ComUtil::GetDirectModificationDataCount(DMDataID::Gem) < paid.price.amount) return;
        ComUtil::ChangeDirectModificationData(DMDataID::Gem, -paid.price.amount);
        isSent |= Ask(paid.cmd, *message, kPaid.Until(paid, [](const auto&) {}));
    });
    return isSent;
}
