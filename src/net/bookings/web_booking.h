#pragma once

#include <functional>

#include "engine/device/web.h"

/// Sends a web request that makes the server book something, such as the gift for a code. The request waits for its
/// turn among the other bookings. It also waits until the server has received all earlier reports, because the gift may
/// change what these reports refer to, such as the indices of balls. A lost request is sent again, so the service must
/// book it only once, however often it arrives.
class WebBooking {
public:
    struct Answer : WebAnswer {
        /// True if a try got no answer: the server may have booked the request, even if the last answer says otherwise.
        bool mayBeBooked = false;
        WebAnswer state;  ///< the answer to the `Question`, if one was sent
    };
    /// Runs exactly once. If the answer leaves open what was booked, the handler must load the game again
    /// (`ReloadNow`). If the handler throws, the game is also loaded again.
    using Handler = std::function<void(const Answer&)>;
    /// Returns the request that asks the service what it has booked. It is sent if a try got no answer and no later try
    /// succeeded. The next booking also waits for the answer to this question.
    using Question = std::function<WebCall()>;

    static void Send(WebCall call, Handler handler, Question question = nullptr);
    /// For requests that the game sends by itself, which must not hold up the player. Once an action of the player has
    /// to wait for such a request, the request is abandoned after a few seconds, and `question` is sent.
    static void SendInBackground(WebCall call, Handler handler, Question question);
};
