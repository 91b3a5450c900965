#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "net/bookings/booking_queue.h"

/// The server books whatever reaches it, in the order in which it was sent, but the client hears of it later. Where
/// both keep a list, this tells what stands behind a reward: all that the server has heard of since. Main thread only.
class BookingOrder {
public:
    using Number = std::int64_t;
    /// The number of something whose place may still change.
    using Place = std::shared_ptr<const Number>;

    /// The number of what is sent now: a higher one than all before.
    static Number Next();
    /// The number of what the next report tells: the highest of all until that has left, also while it waits for a new
    /// connection.
    static Place OfNextReport();
    /// The number of the report that has left last.
    static Number OfLastReport();
    /// The server has answered that message or a later one, so it has heard all before.
    static bool IsHeard(Number message);

    /// The number of the message that is being handled. Without one it is 0: the game gives the reward by itself, and
    /// the server hears of it with the request that is sent next.
    static Number OfReward();
    /// False if it came another way than over this line: then the server may have booked it at any time since.
    static bool IsExact();
    /// The number of a notice that has come just now: the line keeps its order, so the server has booked it after all
    /// that it has answered, and before all else.
    static Number OfNotice();
    static void Answered(Number message);
    /// Notices of the new line come after all that the server has got on the last one.
    static void BeginLine();

    /// While it lives, rewards belong to that message.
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

    /// For a reward that needs another answer first: the handler runs as if it were part of the present one.
    template <class Handler>
    static auto AsOfNow(Handler handler) {
        return [handler = std::move(handler), present = OfReward(),
                isGranted = std::make_shared<BookingQueue::Open>()](const auto&... answer) {
            const Answering answering(present);
            handler(answer...);
        };
    }
};

/// The places of a journal's reports, by their numbers there.
class ReportOrder {
public:
    using Place = std::shared_ptr<BookingOrder::Number>;
    /// For a report that is made now: the one that `BookingOrder::OfNextReport` has told of.
    static Place OfNewReport();
    /// The server will never get that report, so nobody has to wait for it.
    static void Drop(BookingOrder::Number& place);

    void Keep(int flow, Place place);  ///< a new report
    void Sent(int flow);               ///< it, or one that has waited
    void Answered(int flow);
    /// On a new line: the server has got all up to this one, and lacks the rest.
    void Counted(int lastFlow);
    /// These and all later ones are no longer kept.
    void DropFrom(int firstFlow);

private:
    std::map<int, Place> places;
};
