#pragma once

/// Records the windows that the game opens during a journey, for `scripts/check-reached`. Windows that a test opens by
/// a direct call don't count: a player could not do that.
class OpenedWindows {
public:
    /// Create one around code that acts for the game: windows opened while it exists count as opened by the game, not
    /// by the test. Windows opened during a frame always do.
    struct GamesTurn {
        GamesTurn();
        ~GamesTurn();
    };

    static void Listen();
    /// Records the open pages, popups and tips, which the window manager does not know.
    static void LookAround();
    /// Call this in random play, which opens other windows whenever the content changes. `Write` then writes an empty
    /// list.
    static void LeaveToChance();
    /// Writes the list to the folder "windows/opened" of the build, under the name of the running test.
    static void Write();
};
