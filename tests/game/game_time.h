#pragma once

#include <chrono>
#include <functional>
#include <string>

using namespace std::chrono_literals;

/// The clock of client and server, which moves only when the test says so. Time and the network take turns: messages
/// wait while a frame runs, and time stands still while messages travel. So the same touches lead to the same game on
/// every machine. A wait that takes too long throws, which ends the test.
class GameTime {
public:
    static constexpr double kFrameSeconds = 0.1, kIdleFrameSeconds = 0.5;

    /// Plays for this many seconds, frame by frame, and exchanges messages meanwhile.
    static void Wait(double seconds, double frameSeconds = kFrameSeconds);
    /// Plays until the condition holds; throws after this many seconds.
    static void WaitFor(const std::string& what, const std::function<bool()>& holds, double seconds = 60);
    /// Moves the clock ahead by hours or days within a few frames. The player stays logged in. Due timers fire,
    /// repeating ones only once.
    static void Skip(std::chrono::seconds time);
    /// Skips to the next occurrence of this time of day in UTC, for example `SkipTo(24h - 2s)`. The server's time zone
    /// is 8 hours ahead.
    static void SkipTo(std::chrono::seconds timeOfDay);

    /// Waits in real time, with the game's clock stopped, for things such as a web page or a new connection.
    static void Until(const std::string& what, const std::function<bool()>& holds);
    /// Waits until the server has received everything that was sent and the client has received the replies, or the
    /// connection has ended.
    static void CatchUp();

    /// Runs one frame. No messages are sent or received during `Frame` and `WaitUnheard`.
    static void Frame(double seconds = kFrameSeconds);
    static void WaitUnheard(double seconds, double frameSeconds = kFrameSeconds);

    /// Seeds the client's random numbers.
    static void Seed(unsigned seed);

    /// Unblocks the network after `Frame`, without waiting for messages.
    static void ResumeNetwork();
};
