/*
 * Counts down two timers under one lock: one asks for heartbeats, the other counts silent periods
 * until `Reset`.
 */
#include "net/line/heartbeat.h"

Heartbeat::Due Heartbeat::Advance(float seconds) {
    std::lock_guard guard(lock);
    Due due;
    sendHeartbeatTimer -= seconds;
    if (sendHeartbeatTimer <= 0) {
        sendHeartbeatTimer = HEARTBEAT_DELTA;
        due.request = true;
    }
    heartbeatTimeoutTimer -= seconds;
    if (heartbeatTimeoutTimer <= 0) {
        heartbeatTimeoutTimer = HEARTBEAT_DELTA;
        // True from the third silent period on, about 90 seconds after the last `Reset`.
        due.isSilent = ++heartbeatTimeoutCount > HEARTBEAT_TIMEOUT_MAX_COUNT;
    }
    return due;
}

void Heartbeat::Reset() {
    std::lock_guard guard(lock);
    sendHeartbeatTimer = heartbeatTimeoutTimer = HEARTBEAT_DELTA;
    heartbeatTimeoutCount = 0;
}
