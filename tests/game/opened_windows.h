#pragma once

/// Records the windows that the game opens during a test, for `scripts/check-reached`. Windows that the test itself
/// opens by a direct call don't count, because a player can't do that.
class OpenedWindows {
public:
    /// While a `GamesTurn` exists, new windows count as opened by the game, not by the test. During a frame they always
    /// do.
    struct GamesTurn {
        GamesTurn();
        ~GamesTurn();
    };

    static void Listen();
    /// Records the open pages, popups and tips. The window manager does not report these.
    static void LookAround();
    /// Call this in tests that play at random. They open windows by chance, so `Write` then writes an empty list.
    static void LeaveToChance();
    /// Writes the list to the folder "windows/opened" of the build, under the name of the running test.
    static void Write();
};
