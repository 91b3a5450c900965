#pragma once

#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <unordered_map>
#include <vector>

#include "net/bookings/booking_order.h"
#include "net/requests/callback.h"

struct MsgData;

/// Passes each message of the server to the handler that waits for it. The network thread adds the messages, and the
/// main thread runs the handlers.
class ReplyRouter {
public:
    void Expect(CallbackData request);
    /// Forgets all requests, because their replies can no longer come. Handlers of watched requests run in
    /// `FailLostRequests`.
    void ForgetRequests();
    /// Forgets only the watched requests; the others still wait for their replies.
    void LoseWatchedRequests();
    /// Runs the handlers of lost requests. An error ends only the handler that has thrown it.
    void FailLostRequests();
    /// Forgets the pushes that have arrived but have not been handled yet.
    void ForgetPushes();
    /// A second handler for the same command is ignored.
    void RegisterPush(int cmd, Callback callback);

    void Arrived(const MsgData& frame, const Reply& message);

    /// Runs the handlers of pushes, of any number of answered reports, and of at most one other message. Sets
    /// `currentParam` to each handler's `callbackParam`. If a handler throws, this call ends, and the next call runs
    /// the remaining handlers. With `holdsPushes`, pushes wait, and keep their order.
    void ProcessCallback(std::any& currentParam, bool holdsPushes);

private:
    struct Arrival {
        CallbackData entry;
        bool isPush = false;
        /// The message's number in the `BookingOrder`; 0 until the message is first due. A push that is held back keeps
        /// its number.
        BookingOrder::Number place = 0;
    };

    std::optional<CallbackData> TakeRequest(const MsgData& frame);
    std::optional<Arrival> TakeArrived(bool holdsPushes);

    std::mutex lock;
    /// Each map numbers its reports separately, so one number can stand for several requests.
    std::multimap<int, CallbackData> callbackDataDict;
    std::unordered_map<int, CallbackData> serverPushCallbackDict;
    std::deque<Arrival> waitingPostCallbacks;
    std::vector<Callback> lostRequests;
};
