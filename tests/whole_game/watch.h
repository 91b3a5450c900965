#pragma once

#include "game/kept.h"

/// Checks what must always hold during random play; fails the test otherwise.
class Watch {
public:
    /// Checks that no error was logged, except for those that the game is expected to log.
    static void ExpectNoErrors();
    /// Plays until some touch works again, and checks that this does not take long.
    static void ExpectTouchesWork();
    /// At home: checks that time runs normally, and that cells and objects refer to each other.
    static void ExpectSoundHome();
    /// At home: checks that board, balls, creatures and purse are as the server has them.
    static void ExpectServerAgrees();
    /// Describes the differences between the player's numbers on client and server, to find the step at which they
    /// began. Does not influence the play.
    static std::string GapToServer();
    /// At home: returns everything that must be there after a restart or a kill.
    static Shown WhatMustBeKept();
    /// Compares only the kinds of facts that `before` contains.
    static void ExpectKept(const Shown& before, const std::string& beforeWhat);
};
