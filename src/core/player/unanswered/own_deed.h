#pragma once

/// Tells the player's own deeds from what the game does by itself. Only own deeds must be kept: the next load would
/// simply repeat everything else.
/// The player's own deeds are: every touch; every payment; everything that happens after a finger has moved or used an
/// object on the board, because merges and creatures continue from there by themselves; and deeds that began earlier
/// and are completed by a load or a reply.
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
