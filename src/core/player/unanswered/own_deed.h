#pragma once

/// Tells whether the current action is the player's own deed, or something that the game does by itself.
///
/// The player's own deeds are: whatever a finger does; whatever takes a price; everything after a finger has moved or
/// used an object on the board, because merges and creatures continue from there by themselves; and earlier deeds that
/// a load or a reply makes good. Anything else would simply be repeated by the next load.
class OwnDeed {
public:
    static bool IsDone();  ///< true if the current action is the player's own deed

    /// While an object of this class exists, every action counts as the player's own, because it makes good an earlier
    /// deed.
    OwnDeed();
    ~OwnDeed();
    OwnDeed(const OwnDeed&) = delete;
    OwnDeed& operator=(const OwnDeed&) = delete;

    /// Call when a finger has moved or used an object on the board. A tap that only shows information about it does not
    /// count.
    static void TakeHold();
    static void BeginLoad();  ///< the player has not touched anything on the new board
};

/// While an object of this class exists, the current tap is not the player's own deed: it leaves a map, and the game
/// then finishes by itself what is in progress there. Earlier deeds still count.
class NoDeedOfTap {
public:
    NoDeedOfTap();
    ~NoDeedOfTap();
    NoDeedOfTap(const NoDeedOfTap&) = delete;
    NoDeedOfTap& operator=(const NoDeedOfTap&) = delete;
};
