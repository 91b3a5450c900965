/*
 * Sends a request and handles the loss of its answer. `Start` wraps the caller's handler in
 * `finish` and passes that to `NetMgr::SendWatched`; the guard refuses a second request until
 * `finish` has run. A lost booking makes the game load again, while a lost question that was asked
 * during a load is repeated after the reconnect. The reply table decides which of these a request
 * is.
 */
#include "net/request.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>
#include <boost/core/demangle.hpp>
#include <optional>

#include "account/login/other_device.h"
#include "account/login/reload_after_reconnect.h"
#include "core/log/debug.h"
#include "net/booking_order.h"
#include "net/net_mgr.h"
#include "net/reply_rules.h"
#include "protocol/messages.h"
#include "storage/own_board.h"

using google::protobuf::Message;

namespace {

int TypeOf(const Message& message) {
    return message.GetReflection()->GetEnumValue(message, message.GetDescriptor()->FindFieldByName("type"));
}

bool IsBooking(int cmd, const Message* message) {
    // Rows are found by the reply's command, which is the request's plus 1: request 100 looks for
    // row 101.
    const ReplyRow* row = FindReplyRow(cmd + 1);
    if (!row || !row->isBooking) return false;
    // A first entry of 0 covers every type, and also a request without a message.
    if (row->bookingTypes[0] == 0) return true;
    const int type = message ? TypeOf(*message) : 0;
    return type != 0 && std::ranges::count(row->bookingTypes, type) > 0;
}

/// None unless it can be asked again without harm, and belongs to a load.
std::optional<std::shared_ptr<Message>> CopyOfQuestion(int cmd, const Message* message) {
    const ReplyRow* row = FindReplyRow(cmd + 1);
    if (!LoadQuestions::AreAsked() || !row || !row->isQuestion) return {};
    const auto& types = row->questionTypes;
    if (types[0] != 0 && (!message || std::ranges::count(types, TypeOf(*message)) == 0)) return {};
    // Stays null for a request without a message. The returned optional still has a value then, so
    // the request is repeated.
    const std::shared_ptr<Message> copy(message ? message->New() : nullptr);
    if (message) copy->CopyFrom(*message);
    return copy;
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
    // If the handler is destroyed without having run, the flag goes with it, and the guard is free
    // again.
    const auto flag = waiting.lock();
    return flag && *flag;
}

bool RequestGuard::Start(int cmd, const Message* message, const std::type_info* replyType, Callback handler) {
    if (IsWaiting()) return false;
    const auto flag = std::make_shared<bool>(true);
    waiting = flag;
    const auto request = std::make_shared<BookingOrder::Number>(BookingOrder::Next());
    // Clears the flag first, so that the handler can start the same guard again.
    const Callback finish = [flag, cmd, replyType, isBooking = IsBooking(cmd, message),
                             question = CopyOfQuestion(cmd, message), request,
                             handler = std::move(handler)](int msgID, const Reply& reply, bool isSucceed) {
        *flag = false;
        if (msgID >= 0) BookingOrder::Answered(*request);
        if (msgID < 0 && isBooking) ReloadAfterReconnect();
        if (msgID < 0 && question) {
            AskAfterReconnect([=] { RequestGuard().Start(cmd, question->get(), replyType, handler); });
        }
        const LoadQuestions questions(question.has_value());
        const BookingOrder::Answering answering(*request);
        if (isBooking && msgID >= 0) OwnBoard::SaveSoon();
        handler(msgID, reply, IsOfType(reply, replyType) && isSucceed);
    };
    if (IsBooking(cmd, message)) OtherDevice::LeaveMark();
    if (NetMgr::SendWatched(cmd, message, finish) < 0) {
        // The handler has thus run, with -1, before `Start` returns false. If the guard was
        // already waiting, the new handler never runs.
        finish(-1, Reply(), false);
        return false;
    }
    *request = BookingOrder::Next();  // behind the reports that waited, and went first
    return true;
}
