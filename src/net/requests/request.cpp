#include "net/requests/request.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>
#include <boost/core/demangle.hpp>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/debug.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/ui/glance.h"
#include "net/bookings/booking_order.h"
#include "net/bookings/booking_queue.h"
#include "net/net_mgr.h"
#include "net/reports/other_device.h"
#include "net/reports/own_board.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/waiting_requests.h"
#include "protocol/messages.h"
#include "protocol/reply_rules.h"

using google::protobuf::Message;

namespace {

constexpr int kLost = -1, kNeverSent = -2;  ///< passed as `msgID` when there is no answer

/// Returns the `type` of a message, or 0 if it has none.
int TypeOf(const Message* message) {
    const auto* field = message ? message->GetDescriptor()->FindFieldByName("type") : nullptr;
    return field && field->enum_type() ? message->GetReflection()->GetEnumValue(*message, field) : 0;
}

std::shared_ptr<Message> CopyOf(const Message* message) {
    const std::shared_ptr<Message> copy(message ? message->New() : nullptr);
    if (message) copy->CopyFrom(*message);
    return copy;
}

/// Returns a copy of a request that must be sent again if its answer is lost, or nullopt for other requests.
std::optional<std::shared_ptr<Message>> CopyOfQuestion(const ReplyRow* row, const Message* message) {
    if (!LoadQuestions::AreAsked() || !row || !row->Asks(TypeOf(message))) return {};
    return CopyOf(message);
}

/// Returns the requests that may still wait for their answers: the command of each, and a flag that is true while the
/// request waits.
std::vector<std::pair<int, std::weak_ptr<bool>>>& WaitingRequests() {
    static std::vector<std::pair<int, std::weak_ptr<bool>>> requests;
    return requests;
}

/// the last request that has made the game ignore a tap
constinit std::weak_ptr<bool> tappedAgain;

bool Waits(const std::weak_ptr<bool>& request) {
    const auto flag = request.lock();
    return flag && *flag;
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

/// An answer that takes longer than this, in seconds, is slow: the player may tap again just as it arrives.
constexpr float kPatienceWithButton = 1;

/// Wraps the handler of a request. If the answer was slow, the tapped button ignores taps for a moment, until the
/// player has seen the result.
Callback PausingButton(Callback handler) {
    Glance::TapHadConsequences();
    return [button = Ref(Glance::Tapped()), sent = FrameClock::RealTime(), handler = std::move(handler)](
               int msgID, const Reply& reply, bool isSucceed) {
        if (button && FrameClock::RealTime() - sent > kPatienceWithButton) Glance::Changed(*button);
        handler(msgID, reply, isSucceed);
    };
}

}  // namespace

bool RequestGuard::IsWaiting() const {
    const bool isWaiting = Waits(waiting);
    if (isWaiting && Glance::Tapped()) tappedAgain = waiting;
    return isWaiting;
}

bool HasIgnoredATap() {
    return Waits(tappedAgain);
}

bool IsAnyRequestWaiting(bool (*isMeant)(int cmd)) {
    return std::ranges::any_of(WaitingRequests(),
                               [=](const auto& sent) { return isMeant(sent.first) && Waits(sent.second); });
}

bool RequestGuard::Start(int cmd, const Message* message, const std::type_info* replyType, Callback handler,
                         std::function<void()> beforeItLeaves) {
    if (IsWaiting()) return false;
    handler = PausingButton(std::move(handler));
    const auto flag = std::make_shared<bool>(true);
    waiting = flag;
    std::erase_if(WaitingRequests(), [](const auto& sent) { return !Waits(sent.second); });
    WaitingRequests().emplace_back(cmd, flag);
    const auto request = std::make_shared<BookingOrder::Number>(BookingOrder::Next());
    const ReplyRow* row = FindReplyRow(cmd + 1);
    const bool isBooking = row && row->Books(TypeOf(message));
    const auto question = CopyOfQuestion(row, message);
    const Callback finish = [flag, cmd, replyType, isBooking, question, request, handler = std::move(handler)](
                                int msgID, const Reply& reply, bool isSucceed) {
        *flag = false;
        if (msgID >= 0) BookingOrder::Answered(*request);
        if (msgID == kLost && isBooking) ReloadAfterReconnect();
        if (msgID < 0 && question) {
            AskAfterReconnect([=] { RequestGuard().Start(cmd, question->get(), replyType, handler); });
        }
        const LoadQuestions questions(question.has_value());
        const BookingOrder::Answering answering(*request);
        if (isBooking && msgID >= 0) OwnBoard::SaveSoon();
        handler(msgID, reply, IsOfType(reply, replyType) && isSucceed);
    };
    const auto leave = [=](const Message* sent, const Callback& answered) {
        const bool mayLeave = NetMgr::MaySend(cmd);
        if (mayLeave && isBooking) OtherDevice::LeaveMark();
        if (mayLeave && beforeItLeaves) beforeItLeaves();
        if (!mayLeave || NetMgr::SendWatched(cmd, sent, answered) < 0) {
            answered(kLost, Reply(), false);
            return false;
        }
        // `SendWatched` has sent the waiting reports first, so the request needs a higher number than theirs.
        *request = BookingOrder::Next();
        return true;
    };
    const bool goesAlone = isBooking && row->lost.settledBy.empty();
    // While the game loads, send a request for data only after the bookings in the queue. Otherwise its answer would
    // lack their changes, and undo them on this device.
    const bool followsBookings = question && BookingQueue::HasWaiting();
    if (!goesAlone && !followsBookings) return leave(message, finish);
    BookingQueue::Wait([=, copy = CopyOf(message)](bool isLost) {
        if (isLost) return finish(kNeverSent, Reply(), false);
        if (!goesAlone) {
            leave(copy.get(), finish);
            return;
        }
        const auto open = std::make_shared<BookingQueue::Open>();
        leave(copy.get(), [open, finish](int msgID, const Reply& reply, bool isSucceed) {
            // `open` is captured only to keep it alive: the next booking waits until this lambda is destroyed
            finish(msgID, reply, isSucceed);
        });
    });
    return *flag;
}
