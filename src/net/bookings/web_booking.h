#pragma once

#include <functional>

#include "engine/device/web.h"

/// Sends a request to a web service that gives the player something, such as the gift for a redeem code. The request
/// waits until the game server has answered all earlier bookings and reports, because a gift may change what the
/// reports refer to, such as an index in a list. It is repeated if no answer arrives, so the service must carry it out
/// only once.
class WebBooking {
public:
    struct Answer : WebAnswer {
        /// True if any attempt got no answer or a server error. The service may have carried out that attempt, even if
        /// it refused a later one.
        bool mayBeBooked = false;
        WebAnswer state;  ///< the answer to the `Question`, if one was sent
    };
    /// Runs exactly once. If the answer does not tell what the player has received, the handler must call `ReloadNow`.
    /// If the handler throws, the game is also loaded again.
    using Handler = std::function<void(const Answer&)>;
    /// Returns a second request, which asks the service whether it has carried out the first one. It is sent if no
    /// attempt succeeded, but one of them may have been carried out.
    using Question = std::function<WebCall()>;

    static void Send(WebCall call, Handler handler, Question question = nullptr);
    /// For requests that the game sends by itself. If the player has to wait for one, it is aborted after a few
    /// seconds, and `question` is sent to find out whether it was carried out.
    static void SendInBackground(WebCall call, Handler handler, Question question);
};
