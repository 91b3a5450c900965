#pragma once

#include "guided_game.h"

/// Plays like a new player who cannot read: presses the highlighted button and follows the guide's hand.
class Beginner : public GuidedGame {
protected:
    Beginner() : GuidedGame({.hasGuides = true}) {}

    struct Lesson {
        TutorialSection section;
        int taps;  ///< 0 for a drag
    };
    static constexpr Lesson kLessons[] = {{TutorialSection::Save, 0},
                                          {TutorialSection::NewMandatory_UnLockForest, 1},
                                          {TutorialSection::NewMandatory_MoveMap, 0},
                                          {TutorialSection::NewMandatory_MergeNotPurified, 0},
                                          {TutorialSection::NewMandatory_MergeFlame, 0},
                                          {TutorialSection::NewMandatory_DoubleCollect, 2},
                                          {TutorialSection::NewMandatory_ClickCrystal, 1},
                                          {TutorialSection::NewMandatory_FiveNerge, 0}};

    static bool ShowsStep(TutorialSection section);
    static TutorialUIDataEditor& WaitForPointer(TutorialSection section);
    /// Waits for the page that announces the lesson, and presses its button to start the lesson.
    static void Go(const Lesson& lesson);
    static void DoAsShown(const Lesson& lesson);
    /// Presses the highlighted button and does what the hand shows, until the last lesson is over.
    static void FollowToTheEnd();

private:
    static void TryAsShown(const Lesson& lesson);
};
