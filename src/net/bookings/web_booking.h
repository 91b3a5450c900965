#pragma once

#include <functional>

#include "engine/device/web.h"

/// Sends a web request that makes the server book something, such as the gift for a code. It takes its turn among the
/// other bookings. It is sent once the server has received all earlier reports, because the gift may change what they
/// refer to, such as the indices of balls. A lost request is sent again, so the service must book it only once, however
/// often it arrives.
class WebBooking {
public:
    struct Answer : WebAnswer {
        /// True if a try got no answer: the server may have booked it, whatever the last answer says.
        bool mayBeBooked = false;
        WebAnswer state;  ///< the answer to the question, if it was asked
    };
    /// Runs exactly once. If the answer leaves open what was booked, the handler must load the game again
    /// (`ReloadNow`). If the handler throws, the game is also loaded again.
    using Handler = std::function<void(const Answer&)>;
    /// Asks the service what it has booked. Sent if a try got no answer and no later one succeeded. The next booking
    /// waits for this answer, too.
    using Question = std::function<WebCall()>;

    static void Send(WebCall call, Handler handler, Question question = nullptr);
    /// For requests that the game sends by itself, which must not hold up the player. As soon as the player has to wait
    /// for one, it is given up after a few seconds, and the question is asked.
    static void SendInBackground(WebCall call, Handler handler, Question question);
};
