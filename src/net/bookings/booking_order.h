#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "net/bookings/booking_queue.h"

/// Numbers requests, reports and pushes in the order in which the server books them. Both the client and the server
/// keep some lists, such as the balls of the home map. When the client adds a reward to such a list, the numbers show
/// which entries the server has added after this reward. Main thread only.
class BookingOrder {
public:
    using Number = std::int64_t;
    /// Points to a number that may still change: a report gets its final number only when it is sent.
    using Place = std::shared_ptr<const Number>;

    /// Returns the number for a message that is sent now. It is higher than all earlier numbers.
    static Number Next();
    /// Returns the number of the next report. It is higher than all others until the report is sent, even while the
    /// report waits for a new connection.
    static Place OfNextReport();
    /// Returns the number of the report that was sent last.
    static Number OfLastReport();
    /// True if the server has answered this message or a later one, and so has received everything before it.
    static bool IsHeard(Number message);

    /// Call this when a reward is given: returns the number of the message whose handler gives it. Returns 0 if no
    /// message is being handled: then the game gives the reward by itself, and the server hears of it with the next
    /// request.
    static Number OfReward();
    /// False if the reward's message came from the web, not over the game's connection: the server may then have booked
    /// the reward at any time after the number that `OfReward` returns.
    static bool IsExact();
    /// Returns the number for a push that arrives now: the number of the latest answered message. Messages keep their
    /// order, so the server booked the push after everything that it has answered, and before everything else.
    static Number OfNotice();
    static void Answered(Number message);
    /// Call this when a new connection begins: its pushes are numbered after everything that the server received over
    /// the previous connection.
    static void BeginLine();

    /// Create this object while a message is handled: until the object is destroyed, `OfReward` returns the number of
    /// this message.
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

    /// Wraps the handler of a further request. A reward that this handler gives still belongs to the message that is
    /// being handled now.
    template <class Handler>
    static auto AsOfNow(Handler handler) {
        return [handler = std::move(handler), present = OfReward(),
                isGranted = std::make_shared<BookingQueue::Open>()](const auto&... answer) {
            const Answering answering(present);
            handler(answer...);
        };
    }
};

/// Maps the numbers that reports have in a journal to their numbers in the `BookingOrder`.
class ReportOrder {
public:
    using Place = std::shared_ptr<BookingOrder::Number>;
    /// Returns the number for a report that is made now. If `BookingOrder::OfNextReport` was called before, it has
    /// returned the same number.
    static Place OfNewReport();
    /// Marks a report that the server will never get, so that nothing waits for it.
    static void Drop(BookingOrder::Number& place);

    void Keep(int flow, Place place);  ///< adds a new report
    void Sent(int flow);               ///< call this for each report that is sent, new or old
    void Answered(int flow);
    /// Call this after reconnecting: the server has received everything up to `lastFlow`, and lacks the rest.
    void Counted(int lastFlow);
    /// Drops the report with this number and all later ones.
    void DropFrom(int firstFlow);

private:
    std::map<int, Place> places;
};
