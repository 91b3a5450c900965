#pragma once

class MapObject;
enum class TutorialSection : int;

/// The eight forced lessons for new players, which are the links of a chain. The `CheckNewMandatory…` function of a
/// link opens a window that announces the lesson. The window's button moves the camera to the lesson's place, and the
/// player's action on the board completes the link.
class MandatoryChain {
public:
    static constexpr int MergeNotPurifiedEggId = 50102, mergeFlameId = 20102, clickCrystalId = 10101,
                         fiveNergeId = 20102;
    /// Seconds for which the screen is blocked before a link.
    static constexpr float unLockForestTime = 1, unLockMergeNotPurifiedTime = 0.5f, mergeFlameTime = 1,
                           doubleFlameTime = 2, clickCrystalTime = 0.5f, fiveNergeTime = 2.5f;

    // Each of these functions checks one link, and calls the next function if its link is complete.
    static void CheckNewMandatory();
    static void CheckNewMandatoryMergeOver();
    static void CheckNewMandatory_MoveMap();
    static void CheckNewMandatory_MergeNotPurified();
    static void CheckNewMandatory_MergeFlame();
    static void CheckNewMandatory_DoubleCollect();
    static void CheckNewMandatory_ClickCrystal();
    static void CheckNewMandatory_FiveNerge();
    /// Called in each frame. Announces a link again if its window was closed without starting the lesson: by the end of
    /// a festival, or by the button while the connection was lost.
    static void RepeatLostAnnouncement();
    /// Called in each frame, because the board changes even during a lesson. Puts stray objects back, and makes sure
    /// that a touch reaches the intended object, whatever is in front of it. If a link has become impossible, the next
    /// one begins.
    static void KeepLinkPossible();

    /// True if an object with this id is being dragged, or has left its cell for a merge in progress.
    static bool IsOnTheMove(int id);

    /// Called by the window's button.
    static void BeginLink(TutorialSection link);

    // Called by the board. `id` is the object that a merge has produced.
    static void CheckNewMandatory_MergeNotPurifiedMergeOver(int id);
    static void CheckNewMandatory_MergeFlameMergeOver(int id);
    static void CheckNewMandatory_DoubleCollectOver(MapObject& worker);
    static void CheckNewMandatory_ClickCrystal(MapObject& tapped);
    static void CheckNewMandatory_FiveNerge(int id);
};
