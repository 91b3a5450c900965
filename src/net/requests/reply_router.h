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
    /// Forgets all requests. Call this when their replies can no longer arrive. The handlers of watched requests (see
    /// `CallbackData::isWatched`) run in the next `FailLostRequests`.
    void ForgetRequests();
    /// Like `ForgetRequests`, but only for the watched requests.
    void LoseWatchedRequests();
    /// Tells the handlers of the forgotten watched requests that no reply will come. If one throws, the others still
    /// run.
    void FailLostRequests();
    /// Forgets the pushes that have arrived but have not been handled yet.
    void ForgetPushes();
    /// A second handler for the same command is ignored.
    void RegisterPush(int cmd, Callback callback);

    void Arrived(const MsgData& frame, const Reply& message);

    /// Runs the handlers of the messages that have arrived: any number of pushes and answers to reports, but only one
    /// other reply in each call. If a handler throws, the next call continues with the rest. Before each handler, sets
    /// `currentParam` to its `callbackParam`. If `holdsPushes` is true, pushes keep waiting. Returns true if more
    /// messages may be waiting for the next call.
    bool ProcessCallback(std::any& currentParam, bool holdsPushes);

private:
    struct Arrival {
        CallbackData entry;
        bool isPush = false;
        /// the message's number in the `BookingOrder`; 0 until `TakeArrived` finds the message
        BookingOrder::Number place = 0;
    };

    std::optional<CallbackData> TakeRequest(const MsgData& frame);
    std::optional<Arrival> TakeArrived(bool holdsPushes);

    std::mutex lock;
    /// Requests by number. The same number can occur several times, because each map numbers its reports separately.
    std::multimap<int, CallbackData> callbackDataDict;
    std::unordered_map<int, CallbackData> serverPushCallbackDict;
    std::deque<Arrival> waitingPostCallbacks;
    std::vector<Callback> lostRequests;
};
