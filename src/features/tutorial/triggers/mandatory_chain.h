#pragma once

#include "guides/section_steps.h"

class MapObject;
enum class TutorialSection : int;

/// The eight forced lessons for new players, also called links. A window announces each lesson, its button starts the
/// lesson, and an action on the board completes it.
class MandatoryChain : public LessonObjects {
public:
    /// Seconds for which the screen is blocked before a link.
    static constexpr float unLockForestTime = 1, unLockMergeNotPurifiedTime = 0.5f, mergeFlameTime = 1,
                           doubleFlameTime = 2, clickCrystalTime = 0.5f, fiveNergeTime = 2.5f;

    // On the home map, each function announces one link if the player has to do it next, or else calls the next
    // function. A link that is no longer possible is completed, or an earlier one is repeated.
    static void CheckNewMandatory();
    static void CheckNewMandatoryMergeOver();
    static void CheckNewMandatory_MoveMap();
    static void CheckNewMandatory_MergeNotPurified();
    static void CheckNewMandatory_MergeFlame();
    static void CheckNewMandatory_DoubleCollect();
    static void CheckNewMandatory_ClickCrystal();
    static void CheckNewMandatory_FiveNerge();
    /// Called in each frame. Announces the next link if an announcement was closed without starting its lesson, or if
    /// no link has been shown for a few seconds.
    static void RepeatLostAnnouncement();
    /// Called in each frame. Puts the objects of the current link back in place, and makes touches select the object
    /// that the player needs, even if others are in front. If an object is missing, stops the lesson and calls
    /// `CheckNewMandatory` to choose another.
    static void KeepLinkPossible();

    /// True if an object with this id is being dragged or merged.
    static bool IsOnTheMove(int id);

    /// Starts an announced link. Called by the button of the announcement window.
    static void BeginLink(TutorialSection link);

    // Called after merges, harvests and taps. Each function completes its link if this was the required action. `id` is
    // the id of the object that a merge has produced.
    static void CheckNewMandatory_MergeNotPurifiedMergeOver(int id);
    static void CheckNewMandatory_MergeFlameMergeOver(int id);
    static void CheckNewMandatory_DoubleCollectOver(MapObject& worker);
    static void CheckNewMandatory_ClickCrystal(MapObject& tapped);
    static void CheckNewMandatory_FiveNerge(int id);
};
