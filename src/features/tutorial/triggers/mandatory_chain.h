#pragma once

class MapObject;
enum class TutorialSection : int;

/// The eight forced lessons of a new player's first minutes. A link's check announces it in a window, the window's
/// button leads the camera there, and what the player then does on the board completes it.
class MandatoryChain {
public:
    static constexpr int MergeNotPurifiedEggId = 50102, mergeFlameId = 20102, clickCrystalId = 10101,
                         fiveNergeId = 20102;
    /// Seconds for which the screen is blocked before a link.
    static constexpr float unLockForestTime = 1, unLockMergeNotPurifiedTime = 0.5f, mergeFlameTime = 1,
                           doubleFlameTime = 2, clickCrystalTime = 0.5f, fiveNergeTime = 2.5f;

    // The checks. One that finds its link complete goes on to the next.
    static void CheckNewMandatory();
    static void CheckNewMandatoryMergeOver();
    static void CheckNewMandatory_MoveMap();
    static void CheckNewMandatory_MergeNotPurified();
    static void CheckNewMandatory_MergeFlame();
    static void CheckNewMandatory_DoubleCollect();
    static void CheckNewMandatory_ClickCrystal();
    static void CheckNewMandatory_FiveNerge();
    /// Each frame: the window may be closed by the end of a festival, or by its button while the connection is lost.
    static void RepeatLostAnnouncement();
    /// Each frame: the board goes on during a lesson, which lets the player touch nothing else. So the finger gets the
    /// object that is meant, whatever has moved in front of it, and what has strayed is put back. A link that can no
    /// longer be done makes way for the next.
    static void KeepLinkPossible();

    /// Some objects of this kind are in the player's hand, or have left their cells for a merge that is not over yet.
    static bool IsOnTheMove(int id);

    /// What the window's button does.
    static void BeginLink(TutorialSection link);

    // What the board tells; an id is that of what a merge has made.
    static void CheckNewMandatory_MergeNotPurifiedMergeOver(int id);
    static void CheckNewMandatory_MergeFlameMergeOver(int id);
    static void CheckNewMandatory_DoubleCollectOver(MapObject& worker);
    static void CheckNewMandatory_ClickCrystal(MapObject& tapped);
    static void CheckNewMandatory_FiveNerge(int id);
};
