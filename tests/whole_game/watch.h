#pragma once

#include "game/kept.h"

/// What must hold however the hand plays. A breach fails the test.
class Watch {
public:
    /// No error was logged that the game is not meant to log.
    static void ExpectNoErrors();
    /// Plays until some touch works again, which must be soon.
    static void ExpectTouchesWork();
    /// At home: time runs as it should, and cells and objects agree.
    static void ExpectSoundHome();
    /// At home: board, balls, creatures and purse are as the server has them.
    static void ExpectServerAgrees();
    /// To find the step at which the two have parted. It changes nothing in the play.
    static std::string GapToServer();
    /// At home: all that a restart must show again, even after a kill.
    static Shown WhatMustBeKept();
    /// A kind of facts that was taken out there is not compared.
    static void ExpectKept(const Shown& before, const std::string& beforeWhat);
};
