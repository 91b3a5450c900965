#pragma once

#include <functional>

/// Lets the server book one request at a time, so that at most one answer is ever in doubt. While an answer is missing,
/// everything that depends on it waits here. If the connection is lost, the waiting requests have certainly not been
/// sent. Main thread only.
class BookingQueue {
public:
    /// A function that runs when all earlier bookings have been answered, or with `isLost` if the connection is lost
    /// first.
    using Turn = std::function<void(bool isLost)>;
    /// Runs the turn at once if no answer is missing. After a short time, the player sees that the game waits.
    static void Wait(Turn turn);
    /// Like `Wait`, for requests that the game sends by itself: the player sees no sign, and is not held up.
    static void WaitInBackground(Turn turn);
    /// Call this while you keep an `Open` for an answer from the web. `lose` runs if the game's connection is lost
    /// before that answer arrives. The player can play on until something else has to wait.
    static void IfLost(std::function<void()> lose);
    /// True if an action of the player is waiting for an earlier answer.
    static bool IsHoldingUp();
    /// True if bookings are still waiting to be sent. An answer that arrives now may not include their changes.
    static bool HasWaiting();

    /// Keep an `Open` for as long as an answer is missing. When the last `Open` is destroyed, the next turn runs.
    class Open {
    public:
        Open();
        ~Open();
        Open(const Open&) = delete;
        Open& operator=(const Open&) = delete;
    };

    /// Call this when the connection has ended, after running the handlers of all unanswered requests.
    static void Lose();
};
