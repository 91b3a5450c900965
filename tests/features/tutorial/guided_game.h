#pragma once

#include <vector>

#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_section.h"
#include "game/game.h"

class TutorialUIDataEditor;

/// A player who cannot read, and touches what a guide points at.
class GuidedGame : public Game {
public:
    static void OpenChapters();
    static void StartFirstChapter();
    static void GoToIsland();  ///< through its gate, once its data has come

protected:
    using Game::Game;

    static bool IsDone(TutorialSection section) { return TutorialModel::IsTutorialComplete(section); }

    static Vec2 PixelsOf(Vec2 onCanvas);
    static bool IsOnScreen(Vec2 pixels);
    /// Where the hand taps, or where its drag begins.
    static Vec2 HandOf(const TutorialUIDataEditor& window);
    /// Until the step is on the screen, and what it points at has come to rest.
    static TutorialUIDataEditor& WaitForStep(TutorialSection section, int step);
    static void LoseLineAt(TutorialSection section, int step);
    /// Taps or drags as the step shows, or turns its page.
    static void Follow(TutorialSection section, int step);
};
