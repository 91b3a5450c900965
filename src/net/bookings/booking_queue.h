#pragma once

#include <functional>

/// What the server books goes one at a time, so that never more than one answer is in doubt: as long as one is missing,
/// whatever depends on it waits here, and when the line is lost, that has surely not been sent. Main thread only.
class BookingQueue {
public:
    /// What is done when all before it have been answered, or else when the line is lost.
    using Turn = std::function<void(bool isLost)>;
    /// At once if nothing is open. On a slow line the player sees that the game waits.
    static void Wait(Turn turn);
    /// The same for what the game does by itself: nobody sees that it waits, and it holds up no player.
    static void WaitInBackground(Turn turn);
    /// For who keeps an `Open` while an answer comes another way than over this line: what is done if that is lost
    /// before. The player plays on until something has to wait.
    static void IfLost(std::function<void()> lose);
    /// True if the player waits for what is open.
    static bool IsHoldingUp();
    /// Then an answer that comes now may not know yet of all that is booked here.
    static bool HasWaiting();

    /// An answer that is missing. Once the last of them has gone, the next turn comes.
    class Open {
    public:
        Open();
        ~Open();
        Open(const Open&) = delete;
        Open& operator=(const Open&) = delete;
    };

    /// The connection has ended, and all who waited for an answer have been told.
    static void Lose();
};
