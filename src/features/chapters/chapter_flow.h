#pragma once

/// The events that move a run from one `ChapterState` to the next.
enum class ChapterSignal : int {
    Begin,          ///< the board of a normal chapter has loaded
    BannerOver,     ///< the opening banner of a challenge has ended
    CountDownOver,  ///< the "3, 2, 1" of a challenge has ended
    FirstFrame,
    Cover,    ///< a panel or a window that pauses the run opens, or the app is paused during a challenge
    Uncover,  ///< nothing interrupts the run any more
    GiveUp,   ///< the time is up, and the player does not buy more
};

/// Changes the state of a run by a table of transitions. Ignores signals that the table does not list for the current
/// state.
class ChapterFlow {
public:
    static void Take(ChapterSignal signal);
};
