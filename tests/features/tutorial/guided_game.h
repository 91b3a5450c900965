#pragma once

#include <vector>

#include "game/game.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"

class TutorialUIDataEditor;

/// Plays like somebody who cannot read, and touches what a guide points at.
class GuidedGame : public Game {
public:
    static void OpenChapters();
    static void StartFirstChapter();
    static void GoToIsland();  ///< waits for the island's data, then goes to the island and waits for the arrival

protected:
    using Game::Game;

    static bool IsDone(TutorialSection section) { return GuideProgress::IsTutorialComplete(section); }

    static Vec2 PixelsOf(Vec2 onCanvas);
    static bool IsOnScreen(Vec2 pixels);
    /// Returns the place where the hand taps, or where its drag begins.
    static Vec2 HandOf(const TutorialUIDataEditor& window);
    /// Waits until the step is shown and the camera has stopped.
    static TutorialUIDataEditor& WaitForStep(TutorialSection section, int step);
    static void LoseLineAt(TutorialSection section, int step);
    /// Does what the step shows: taps, drags, or presses the button of a speech.
    static void Follow(TutorialSection section, int step);
};
