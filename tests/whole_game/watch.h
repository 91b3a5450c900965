#pragma once

#include <string>

/// What must hold however the hand plays. A breach fails the test.
class Watch {
public:
    /// No error was logged that the game is not meant to log.
    static void ExpectNoErrors();
    /// Plays until some touch works again, which must be soon.
    static void ExpectTouchesWork();
    /// At home: time runs as it should, and the board is as the server has it.
    static void ExpectSoundHome();
};
