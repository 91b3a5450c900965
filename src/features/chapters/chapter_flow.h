#pragma once

/// What moves a run from one `ChapterState` to the next.
enum class ChapterSignal : int {
    Begin,          ///< the board of a normal chapter is there
    BannerOver,     ///< of a challenge
    CountDownOver,  ///< 3, 2, 1
    FirstFrame,
    Cover,    ///< a panel or a window lies over the run
    Uncover,  ///< the last of them has gone
    GiveUp,   ///< the time is used up and the player buys none
};

/// The table of a run's states. A signal that has no row for the present state does nothing, so that no late animation
/// and no closing panel can undo a pause, a win or an exit.
class ChapterFlow {
public:
    static void Take(ChapterSignal signal);
};
