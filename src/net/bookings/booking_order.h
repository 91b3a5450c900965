#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "net/bookings/booking_queue.h"

/// Numbers requests, reports and pushes in the order in which the server handles them. For example, these numbers keep
/// the reward balls of the home map in the same order as on the server. Main thread only.
class BookingOrder {
public:
    using Number = std::int64_t;
    /// The number of a report, which changes when the report is sent.
    using Place = std::shared_ptr<const Number>;

    /// Returns a new number, higher than all earlier ones. Call this when you send a message.
    static Number Next();
    /// Returns the number of the next report. It is higher than all others until the report is sent.
    static Place OfNextReport();
    /// Returns the number of the report that was sent last.
    static Number OfLastReport();
    /// True if the server has answered this message or a later one. Also true for all messages of earlier connections,
    /// even if the server never received them.
    static bool IsHeard(Number message);

    /// Returns the number of the message that is being handled, or 0 if there is none. A reward gets the number of the
    /// message that brings it.
    static Number OfReward();
    /// True if `OfReward` is exact. While the answer of a web service is being handled, it is only a lower bound.
    static bool IsExact();
    /// Returns the number for a push that arrives now: the number of the latest answered message.
    static Number OfNotice();
    static void Answered(Number message);
    /// Call this when a new connection begins. The pushes of this connection then get higher numbers than all earlier
    /// messages.
    static void BeginLine();

    /// Create this object before you run a message's handler. While it exists, `OfReward` returns the message's number.
    class Answering {
    public:
        explicit Answering(Number message, bool isExact = true);
        ~Answering();
        Answering(const Answering&) = delete;
        Answering& operator=(const Answering&) = delete;

    private:
        Number outer;
        bool wasExact;
    };

    /// Wraps `handler` so that, while it runs, `OfReward` returns the same number as now. Use this if a reward is given
    /// only after a further request. Until the wrapped handler is destroyed, the next bookings wait.
    template <class Handler>
    static auto AsOfNow(Handler handler) {
        return [handler = std::move(handler), present = OfReward(),
                isGranted = std::make_shared<BookingQueue::Open>()](const auto&... answer) {
            const Answering answering(present);
            handler(answer...);
        };
    }
};

/// Keeps the `BookingOrder` numbers of one journal's unanswered reports. `flow` is a report's number in the journal.
class ReportOrder {
public:
    using Place = std::shared_ptr<BookingOrder::Number>;
    /// Call this once for each new report. Returns its number: the one that `BookingOrder::OfNextReport` has returned
    /// until now.
    static Place OfNewReport();
    /// Marks a report that the server will never get, so that nothing waits for it.
    static void Drop(BookingOrder::Number& place);

    void Keep(int flow, Place place);  ///< adds a new report
    void Sent(int flow);               ///< call this whenever a report is sent, even if it was sent before
    void Answered(int flow);
    /// Call this after reconnecting. `lastFlow` is the number of the last report that the server has received.
    void Counted(int lastFlow);
    /// Drops the report with this number and all later ones.
    void DropFrom(int firstFlow);

private:
    std::map<int, Place> places;
};
