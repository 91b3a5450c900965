#pragma once

#include <string>

class MapObject;

/// A simulated beginner who does whatever the game's guides show.
class Follower {
public:
    /// Returns what the player would follow next: the number of a guide's step, such as "14060", or an arrow, such as
    /// "arrow at 97402". Empty if no guide shows anything.
    static std::string Lead();
    /// Returns all texts of the visible guides.
    static std::string Speeches();
    /// Returns the map object to which a guide's hand or an arrow points; null if there is none.
    static MapObject* Thing();
    /// Makes the touch that a guide's hand or an arrow shows, without waiting for replies. Returns false if none is
    /// shown, or if the arrow's target cannot be touched.
    static bool Touch();
    /// If a sign on the board offers work for a fox, accepts it and waits until the fox has finished.
    static void SendFox();

    /// Follows the guide or arrow, or closes a window that covers the map. Returns false if there is nothing to do.
    static bool Follow();
    /// Returns the guide step or arrow, as named by `Lead`, that `Follow` has tried several times without any effect,
    /// or the name of a window that it could not use. Empty if everything reacts.
    static std::string WhatDoesNotReact();
};
