#pragma once

#include <functional>

/// Queues bookings (requests that move money or goods), so that only one is sent at a time. If the connection is lost,
/// the result of at most one booking is then unknown. Main thread only.
class BookingQueue {
public:
    /// Runs when all earlier bookings have been answered. `isLost` is true if the connection was lost first.
    using Turn = std::function<void(bool isLost)>;
    /// Runs `turn` when all earlier bookings have been answered, which may be at once. If this takes more than half a
    /// second, the player sees a waiting sign.
    static void Wait(Turn turn);
    /// Like `Wait`, but for requests that the game sends by itself: the player does not see a waiting sign.
    static void WaitInBackground(Turn turn);
    /// Call this before sending a booking to a web service. `lose` runs if the connection to the game server is lost
    /// before the service answers.
    static void IfLost(std::function<void()> lose);
    /// True if a turn that was passed to `Wait` is still waiting. Turns of `WaitInBackground` don't count.
    static bool IsHoldingUp();
    /// True if a booking is still waiting to be sent, or for the answer of a web service.
    static bool HasWaiting();

    /// Create this object when you send a booking, and destroy it when the answer has arrived. Until then, the next
    /// bookings wait.
    class Open {
    public:
        Open();
        ~Open();
        Open(const Open&) = delete;
        Open& operator=(const Open&) = delete;
    };

    /// Runs all waiting turns with `isLost` set to true, and calls the function that was passed to `IfLost`. Call this
    /// when the connection is lost, after the handlers of all unanswered requests have run.
    static void Lose();
};
