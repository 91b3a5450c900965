#pragma once

/// Makes random play repeatable: all messages arrive between two frames, so thread timing has no influence.
class Lockstep {
public:
    /// Call this before loading the main scene. Web requests to other machines fail at once, and no browser opens.
    static void Begin();

    /// Returns the time of the game's clock, in seconds since 1970.
    static double Now();
    /// Runs the game for this many seconds of game time. Also exchanges messages, unless the connection is stalled.
    static void Play(double seconds);
    /// Waits until a new connection is established or has failed, and client and server have nothing left to send.
    /// Returns at once while `isLineStalled` is true.
    static void Settle();

    /// While true, no message is sent or received.
    static inline bool isLineStalled = false;
    /// While true, the game draws five frames a second, whatever frame length is requested.
    static inline bool isDeviceSlow = false;
};
