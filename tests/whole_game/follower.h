#pragma once

#include <string>

class MapObject;

/// A beginner who goes wherever the game leads: by a hand, a speech, an arrow, or a page that has to be turned. Knows
/// no guide by name.
class Follower {
public:
    /// Names what the player would follow next, such as "14060" or "arrow at 97402"; empty if no guide shows anything.
    static std::string Lead();
    /// Returns all texts of the visible guides.
    static std::string Speeches();
    /// Returns the object on the board to which the hand or the arrow points; null if it points elsewhere.
    static MapObject* Thing();
    /// Makes the touch that a guide shows, without waiting for replies. Returns false if none is shown.
    static bool Touch();
    /// Presses the button of a sign that a tap has opened, which sends a fox to work there. Waits until the fox has
    /// finished.
    static void SendFox();

    /// Does what the game shows, or leaves a window that covers the map. Returns false if nothing leads on.
    static bool Follow();
    /// Names what the player has followed several times without any effect; empty if there is no such thing.
    static std::string WhatDoesNotReact();
};
