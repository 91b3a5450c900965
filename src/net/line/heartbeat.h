#pragma once

#include <mutex>

/// Finds out when the server has fallen silent although the connection stands.
class Heartbeat {
public:
    static constexpr float HEARTBEAT_DELTA = 30, HEARTBEAT_TIMEOUT_MAX_COUNT = 2;

    struct Due {
        bool request = false;   ///< it is time to ask the server
        bool isSilent = false;  ///< it has not answered for too long
    };
    Due Advance(float seconds);
    /// The server is there. Any thread may say so.
    void Reset();

private:
    std::mutex lock;
    float sendHeartbeatTimer = HEARTBEAT_DELTA;
    float heartbeatTimeoutTimer = HEARTBEAT_DELTA;
    float heartbeatTimeoutCount = 0;
};
