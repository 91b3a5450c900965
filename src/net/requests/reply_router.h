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

/// Brings each message of the server to whoever waits for it: the network's thread brings them in, the main thread runs
/// the handlers.
class ReplyRouter {
public:
    void Expect(CallbackData request);
    /// The replies of all requests can no longer come. The watched ones learn it from `FailLostRequests`.
    void ForgetRequests();
    /// Only the watched requests lose their replies; the others still wait.
    void LoseWatchedRequests();
    /// Runs their handlers; an error ends only the handler that raised it.
    void FailLostRequests();
    /// Forgets the pushes that have come and still wait.
    void ForgetPushes();
    /// A second handler for the same command is ignored.
    void RegisterPush(int cmd, Callback callback);

    void Arrived(const MsgData& frame, const Reply& message);

    /// Runs the handlers of pushes and of at most one other message; `currentParam` shows each handler its sender's
    /// parameter. A handler's error ends the call, and the rest runs next time. Pushes can wait, and keep their order.
    void ProcessCallback(std::any& currentParam, bool holdsPushes);

private:
    struct Arrival {
        CallbackData entry;
        bool isPush = false;
        BookingOrder::Number place = 0;  ///< once its turn has come, although it may still have to wait
    };

    std::optional<CallbackData> TakeRequest(const MsgData& frame);
    std::optional<Arrival> TakeArrived(bool holdsPushes);

    std::mutex lock;
    /// The maps count their reports apart, so one number can stand for several requests.
    std::multimap<int, CallbackData> callbackDataDict;
    std::unordered_map<int, CallbackData> serverPushCallbackDict;
    std::deque<Arrival> waitingPostCallbacks;
    std::vector<Callback> lostRequests;
};
