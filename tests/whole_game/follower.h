#pragma once

#include <string>

class MapObject;

/// A beginner who goes wherever the game leads him: by a hand, a speech, an arrow, or a page that has to be turned. He
/// knows no guide by name.
class Follower {
public:
    /// What he would follow next, such as "14060" or "arrow at 97402"; empty when no guide shows anything.
    static std::string Lead();
    /// All texts of the guides that are shown.
    static std::string Speeches();
    /// What stands on the board where the hand or the arrow points; null when that is elsewhere.
    static MapObject* Thing();
    /// One touch as it is shown, of which nothing has been heard yet. False when nothing shows one.
    static bool Touch();
    /// Sends a fox through the sign that a tap has opened, and waits until the work is done.
    static void SendFox();

    /// Does what he is shown, or gets out of a window that lies over the map. False when nothing leads on.
    static bool Follow();
    /// What he has now followed several times without any effect; empty while things react.
    static std::string WhatDoesNotReact();
};
