#include "net/request.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>
#include <boost/core/demangle.hpp>

#include "account/login/reload_after_reconnect.h"
#include "core/log/debug.h"
#include "net/booking_order.h"
#include "net/net_mgr.h"
#include "net/reply_rules.h"
#include "protocol/messages.h"

using google::protobuf::Message;

namespace {

int TypeOf(const Message& message) {
    return message.GetReflection()->GetEnumValue(message, message.GetDescriptor()->FindFieldByName("type"));
}

bool IsBooking(int cmd, const Message* message) {
    const ReplyRow* row = FindReplyRow(cmd + 1);
    if (!row || !row->isBooking) return false;
    if (row->bookingTypes[0] == 0) return true;
    const int type = message ? TypeOf(*message) : 0;
    return type != 0 && std::ranges::count(row->bookingTypes, type) > 0;
}

bool IsOfType(const Reply& reply, const std::type_info* expected) {
    if (!expected) return true;
    const Message* message = reply.Message();
    if (!message) return false;
    if (typeid(*message) == *expected) return true;
    Debug::LogErrorFormat("the server sent {0} instead of {1}", message->GetTypeName(),
                          boost::core::demangle(expected->name()));
    return false;
}

}  // namespace

bool RequestGuard::IsWaiting() const {
    const auto flag = waiting.lock();
    return flag && *flag;
}

bool RequestGuard::Start(int cmd, const Message* message, const std::type_info* replyType, Callback handler) {
    if (IsWaiting()) return false;
    const auto flag = std::make_shared<bool>(true);
    waiting = flag;
    const Callback finish = [flag, replyType, isBooking = IsBooking(cmd, message), request = BookingOrder::Next(),
                             handler = std::move(handler)](int msgID, const Reply& reply, bool isSucceed) {
        *flag = false;
        if (isBooking && msgID < 0) ReloadAfterReconnect();
        if (msgID >= 0) BookingOrder::Answered(request);
        const BookingOrder::Answering answering(request);
        handler(msgID, reply, IsOfType(reply, replyType) && isSucceed);
    };
    if (NetMgr::SendWatched(cmd, message, finish) >= 0) return true;
    finish(-1, Reply(), false);
    return false;
}
