#pragma once

/// Removes the influence of thread timing, even from logins: between two frames, all messages in transit arrive. So the
/// same touches lead to the same game, frame by frame.
class Lockstep {
public:
    /// Call this before loading the main scene. Web requests to other machines fail at once, and no browser opens.
    static void Begin();

    /// Returns the time in seconds. It stays exact after many days.
    static double Now();
    /// Plays for this many seconds. Messages are exchanged meanwhile, unless the connection is stalled.
    static void Play(double seconds);
    /// Waits until a new connection is established or has failed, and client and server have nothing left to send.
    static void Settle();

    /// While true, no message is sent or received.
    static inline bool isLineStalled = false;
    /// While true, the game draws five frames a second, whatever frame length is requested.
    static inline bool isDeviceSlow = false;
};
