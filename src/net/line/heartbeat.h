#pragma once

#include <mutex>

/// Detects when the server no longer answers although the connection is still open.
class Heartbeat {
public:
    static constexpr float HEARTBEAT_DELTA = 30, HEARTBEAT_TIMEOUT_MAX_COUNT = 2;

    struct Due {
        bool request = false;   ///< true if it is time to send a heartbeat
        bool isSilent = false;  ///< true if the server has not answered for too long
    };
    Due Advance(float seconds);
    /// Call this when the server has answered. Any thread may do so.
    void Reset();

private:
    std::mutex lock;
    float sendHeartbeatTimer = HEARTBEAT_DELTA;
    float heartbeatTimeoutTimer = HEARTBEAT_DELTA;
    float heartbeatTimeoutCount = 0;
};
