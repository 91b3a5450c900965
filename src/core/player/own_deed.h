#pragma once

/// Tells whether the player does what happens just now, or the game does it by itself.
///
/// His own is what a finger does; whatever takes a price; whatever follows once a finger has moved or used a thing on
/// the board, since merges and creatures go on with that by themselves; and what he did earlier, when a load or an
/// answer makes it good. All else the next load would do again.
class OwnDeed {
public:
    static bool IsDone();  ///< just now

    /// While one lives, what happens makes good what he has done before.
    OwnDeed();
    ~OwnDeed();
    OwnDeed(const OwnDeed&) = delete;
    OwnDeed& operator=(const OwnDeed&) = delete;

    /// A finger has moved or used a thing on the board. A tap that only shows what it is does neither.
    static void TakeHold();
    static void BeginLoad();  ///< he has touched nothing of what comes now
};

/// While one lives, the tap that is under way is no deed: it leads away from a map, on which the game ends by itself
/// what has begun there. What he has done before counts as ever.
class NoDeedOfTap {
public:
    NoDeedOfTap();
    ~NoDeedOfTap();
    NoDeedOfTap(const NoDeedOfTap&) = delete;
    NoDeedOfTap& operator=(const NoDeedOfTap&) = delete;
};
