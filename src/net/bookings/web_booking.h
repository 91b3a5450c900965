#pragma once

#include <functional>

#include "engine/device/web.h"

/// A request of the web by which the server books something, as the gift for a code. It waits for its turn among the
/// other bookings, and they wait for it. It leaves once the server has heard what was reported before: the gift may
/// change what those reports tell of, as the places of balls. A lost one is sent again: a service must book it once,
/// however often it comes.
class WebBooking {
public:
    struct Answer : WebAnswer {
        /// A try has had no answer, so the server may have booked it whatever this one says.
        bool mayBeBooked = false;
        WebAnswer state;  ///< the answer to the question, if that was asked
    };
    /// Runs exactly once. If it leaves open what is booked, the game must be loaded anew (`ReloadNow`); an error that
    /// it raises counts as that, too.
    using Handler = std::function<void(const Answer&)>;
    /// Asks the service what it has booked, if no try has had an answer. The next booking waits for that, too.
    using Question = std::function<WebCall()>;

    static void Send(WebCall call, Handler handler, Question question = nullptr);
    /// For what the game sends by itself, which must not hold up the player: if he has to wait for it, the question
    /// soon decides.
    static void SendInBackground(WebCall call, Handler handler, Question question);
};
