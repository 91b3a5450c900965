#pragma once

#include "game/kept.h"

/// Checks what must always hold during random play; fails the test otherwise.
class Watch {
public:
    /// Checks that no error was logged, except for those that the game is expected to log.
    static void ExpectNoErrors();
    /// Waits until the player can touch something, and checks that this does not take long.
    static void ExpectTouchesWork();
    /// Checks on the home map that time runs at normal speed, and that cells and objects refer to each other.
    static void ExpectSoundHome();
    /// Checks on the home map that client and server have the same board, balls, creatures and currencies.
    static void ExpectServerAgrees();
    /// Describes how far the server is ahead of the client in currencies, experience and balls. Does not influence the
    /// play.
    static std::string GapToServer();
    /// Returns everything that must still be there after a restart or a kill. Call this on the home map.
    static Shown WhatMustBeKept();
    /// Checks that nothing has changed since `before`, apart from news such as new mail. Leaves out the kinds of facts
    /// that `before` does not contain.
    static void ExpectKept(const Shown& before, const std::string& beforeWhat);
};
