#pragma once

/// Notes the windows that the game opens during a journey, for `scripts/check-reached`. What a test shows by a call of
/// its own does not count: a player could not do that.
class OpenedWindows {
public:
    /// While there is one, as during every frame, it is the game that acts and not the test.
    struct GamesTurn {
        GamesTurn();
        ~GamesTurn();
    };

    static void Listen();
    /// Finds the pages, popups and tips, which the window manager never hears of.
    static void LookAround();
    /// A random hand plays: what it meets changes with the content, so this test leaves an empty list.
    static void LeaveToChance();
    /// To the build's folder "windows/opened", under the name of the running test.
    static void Write();
};
