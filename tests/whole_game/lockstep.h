#pragma once

/// Leaves nothing to the timing of threads, not even a login: between two frames everything that is on its way
/// arrives. So the same touches give the same game, frame for frame.
class Lockstep {
public:
    /// Before the main scene is loaded. Web pages of other machines fail at once, and no browser opens.
    static void Begin();

    /// In seconds, and exact also after many days.
    static double Now();
    /// Plays that long; unless the line is stalled, messages travel meanwhile.
    static void Play(double seconds);
    /// Returns when a connection that was begun stands or has failed, and client and server have nothing left to say.
    static void Settle();

    /// While it is, nothing leaves or arrives.
    static inline bool isLineStalled = false;
    /// While it is, it draws five frames a second, whatever length is asked for.
    static inline bool isDeviceSlow = false;
};
