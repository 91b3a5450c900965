#pragma once

/// Tells whether a change comes from the player or from the game itself. The game's own changes need not be saved,
/// because the next load repeats them.
class OwnDeed {
public:
    static bool IsDone();  ///< true if the current change comes from the player

    /// While an object of this class exists, every change counts as the player's own. Use it for payments, and to
    /// complete something that the player did earlier.
    OwnDeed();
    ~OwnDeed();
    OwnDeed(const OwnDeed&) = delete;
    OwnDeed& operator=(const OwnDeed&) = delete;

    /// Call when the player has done something that changes the board, such as moving an object. Every change then
    /// counts as the player's own until the next load.
    static void TakeHold();
    static void BeginLoad();  ///< call before loading the game's data: undoes `TakeHold`
};

/// While an object of this class exists, the current tap does not count as the player's own deed. Use it for taps that
/// only leave a map.
class NoDeedOfTap {
public:
    NoDeedOfTap();
    ~NoDeedOfTap();
    NoDeedOfTap(const NoDeedOfTap&) = delete;
    NoDeedOfTap& operator=(const NoDeedOfTap&) = delete;
};
