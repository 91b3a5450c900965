#pragma once

/// The events that move a run from one `ChapterState` to the next.
enum class ChapterSignal : int {
    Begin,          ///< the board of a normal chapter has loaded
    BannerOver,     ///< the opening banner of a challenge has ended
    CountDownOver,  ///< the "3, 2, 1" of a challenge has ended
    FirstFrame,
    Cover,    ///< a panel or window covers the run
    Uncover,  ///< the last panel or window over the run has closed
    GiveUp,   ///< the time is up, and the player buys no more
};

/// Changes the state of a run by a table of transitions. Signals without a row for the current state are ignored, so a
/// late animation or a closing panel cannot undo a pause, a win or an exit.
class ChapterFlow {
public:
    static void Take(ChapterSignal signal);
};
