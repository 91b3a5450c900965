#pragma once

#include <chrono>
#include <functional>
#include <string>

using namespace std::chrono_literals;

/// The clock of client and server, which moves only when the test says so. Time and the network take turns: messages
/// wait while a frame passes, and time waits while they travel. So the same touches give the same game on every
/// machine. Whatever waits in vain throws, which ends the test.
class GameTime {
public:
    static constexpr double kFrameSeconds = 0.1, kIdleFrameSeconds = 0.5;

    /// Plays that long, frame by frame; messages travel meanwhile.
    static void Wait(double seconds, double frameSeconds = kFrameSeconds);
    /// Plays until it holds, so many seconds at most.
    static void WaitFor(const std::string& what, const std::function<bool()>& holds, double seconds = 60);
    /// Hours or days pass at the cost of a few frames. The player stays logged in, and what is due happens once.
    static void Skip(std::chrono::seconds time);
    /// To the next time that the clock reads so in UTC: `SkipTo(24h - 2s)`. The server's zone is 8 hours ahead.
    static void SkipTo(std::chrono::seconds timeOfDay);

    /// Frames without time, for what takes real time: a web page, a new connection.
    static void Until(const std::string& what, const std::function<bool()>& holds);
    /// Returns when the server has heard all that was sent and the client has had its answers, or the connection is
    /// gone.
    static void CatchUp();

    /// In these two no message leaves or arrives.
    static void Frame(double seconds = kFrameSeconds);
    static void WaitUnheard(double seconds, double frameSeconds = kFrameSeconds);

    /// Sets the seed of all that the client draws from now on.
    static void Seed(unsigned seed);

    /// After `Frame`, without waiting for anything.
    static void ResumeNetwork();
};
