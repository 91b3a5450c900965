#pragma once

/// Distinguishes what the player does from what the game does by itself. Only the player's own deeds must be saved,
/// because the next load simply repeats everything else.
/// The player's own deeds are:
/// - every touch and every payment
/// - everything that happens after a finger has moved or used an object on the board, such as merges
/// - deeds that began earlier and are completed by a load or a reply
class OwnDeed {
public:
    static bool IsDone();  ///< true if the current action is the player's own deed

    /// While an object of this class exists, every action counts as the player's own deed. Use it for payments, and to
    /// complete something that the player did earlier.
    OwnDeed();
    ~OwnDeed();
    OwnDeed(const OwnDeed&) = delete;
    OwnDeed& operator=(const OwnDeed&) = delete;

    /// Call when a finger has moved or used an object on the board. A tap that only shows information about it does not
    /// count.
    static void TakeHold();
    static void BeginLoad();  ///< call when a board is loaded: undoes `TakeHold`
};

/// While an object of this class exists, the current tap is not the player's own deed. Use it for a tap that leaves a
/// map: the game then finishes by itself what is in progress there. It has no effect after `TakeHold`, or while an
/// `OwnDeed` exists.
class NoDeedOfTap {
public:
    NoDeedOfTap();
    ~NoDeedOfTap();
    NoDeedOfTap(const NoDeedOfTap&) = delete;
    NoDeedOfTap& operator=(const NoDeedOfTap&) = delete;
};
