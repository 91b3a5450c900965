#pragma once

#include <functional>

namespace google::protobuf {
class Message;
}

/// Requests whose price and effects this device takes over at once, while the player goes on with what he has paid for.
/// One that the server has not heard, because the line broke or the game was killed, is sent again by the next load.
class PaidRequest {
public:
    /// The price in gems leaves the purse in this frame, too.
    static void Send(int cmd, const google::protobuf::Message& message, int gems,
                     std::function<void(bool isSucceed)> ended = nullptr);
    /// Once the load has brought the purse. True if something was sent: the rest of the load does not know of it yet.
    static bool SendLost();
};
