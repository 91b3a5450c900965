/*
 * Turns what a guide shows on screen into input. Follow handles one step: it goes through
 * WaitForStep, which holds back until the window and the camera are ready, then takes the target
 * from HandOf and PixelsOf and taps or drags there, or presses the button of a speech. The trips
 * to the chapters and to the island go by the names of windows and buttons instead. The functions
 * keep no state of their own, so a call starts from whatever the one before it left on screen.
 */
#include "guided_game.h"

#include <gmock/gmock.h>

#include "config/rows/chapter_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/window.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/chapters/select/chapter_select_ui_ctrl.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/tutorial/steps/tutorial_response.h"
#include "features/tutorial/steps/tutorial_ui_data.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"

void GuidedGame::OpenChapters() {
    Press("chapterButton");
    WaitFor("the gallery", [] { return CanPress("goLastChapterButton"); });
}

void GuidedGame::StartFirstChapter() {
    if (!IsOpen("ChapterSelectUI")) OpenChapters();
    Press(Row(ChapterSelectUICtrl::CHAPTER_START_INDEX), "itemButton");
    Press("startButton");
}

void GuidedGame::GoToIsland() {
    WaitFor("the island's data", [] { return MSModel::Initialized; });
    Press("activityEntranceButton");
    WaitForWindow("DuplicateEnranceUI");
    Press(Row(0), "entranceButton");
    WaitFor("the island", [] { return island::IsPlayed() && !MapMgr::isMapInitializeLoading; });
    // The map can be ready while this window still covers it, so the arrival counts only once both
    // waits are over.
    WaitFor("the curtain", [] { return !IsOpen("MainAndChapterSwichUI"); });
}

Vec2 GuidedGame::PixelsOf(Vec2 onCanvas) {
    // Canvas positions count from the middle of the window. With 2 pixels per unit in a window of
    // 1334 x 750, (100, 50) becomes (667 + 200, 375 + 100) = (867, 475).
    return GameWindow::Size() / 2 + onCanvas * Canvas::PixelsPerUnit();
}

bool GuidedGame::IsOnScreen(Vec2 pixels) {
    return Rect(0, 0, GameWindow::Size().x, GameWindow::Size().y).Contains(pixels);
}

Vec2 GuidedGame::HandOf(const TutorialUIDataEditor& window) {
    if (window.tutorialType == TutorialType::Move) return PixelsOf(window.movePostion.at(0));
    const SceneObject& hand = *window.formationList[TutorialUIDataEditor::INDICATING].basicSceneObject;
    return PixelsOf(hand.GetRectangle()->AnchoredPosition());
}

TutorialUIDataEditor& GuidedGame::WaitForStep(TutorialSection section, int step) {
    const auto isShown = [=] {
        const auto* window = TutorialUIModel::WindowOf(section);
        return window && window->tutorialId == step && window->stage->IsActiveInTree() &&
               !CameraGestureMgr::Instance()->isCameraMoving;
    };
    WaitFor(Format("step {0}", step), isShown, 20);
    // A step may show briefly and then hide, or the camera may start moving late. The second wait
    // after this pause catches both.
    Wait(0.6);
    WaitFor(Format("step {0} again", step), isShown, 20);
    if (GameWindow::IsOpen()) {
        Wait(1.2);  // until the whole text is shown
        Picture(Format("guide_{0}", step));
    }
    return *TutorialUIModel::WindowOf(section);
}

void GuidedGame::LoseLineAt(TutorialSection section, int step) {
    WaitForStep(section, step);
    CutConnection();
    Reconnect();
}

/// Expects the whole text with its title and its speaker, and the mark of the current page.
static void ExpectSpeech(const TutorialTableData& row) {
    const auto texts = Game::Texts(Game::Find("speech"));
    EXPECT_THAT(texts, testing::Contains(L10NMgr::GetText(row.title)));
    EXPECT_THAT(texts, testing::Contains(Format(L10NMgr::GetText(row.speakIndex), PlayerModel::Data().UserName())));
    for (const auto* part : Game::Find("speech").GetAllBelow<TutorialUIItemData>()) {
        const bool isSpeaker = TutorialMark{part->mark} == TutorialMark::Dialogue_Icon_Image;
        EXPECT_TRUE(!isSpeaker || part->Object().Get<Image>()->GetPicture()) << "nobody speaks";
    }
    // "(1/3)" has five characters, so the check runs, and the character at index 1 asks for
    // "dot1/Image". A text of four characters or fewer skips it.
    const std::string page = L10NMgr::GetText(row.Schedule);  // such as "(1/3)"
    if (page.size() > 4) EXPECT_TRUE(Game::IsShown(Format("dot{0}/Image", page.substr(1, 1)))) << page;
}

void GuidedGame::Follow(TutorialSection section, int step) {
    const TutorialUIDataEditor& window = WaitForStep(section, step);
    if (window.tutorialType == TutorialType::Dialogue) {
        Tap(GameWindow::Size() / 2);  // shows the whole text at once
        ExpectSpeech(*TableDataMgr::GetSingleTutorialTableData(step));
        // Returns here because a speech has no hand to follow, so neither the check of its place
        // nor CatchUp applies.
        return Press(IsShown("speech/endButton") ? "speech/endButton" : "speech/nextButton");
    }
    // Ends the function on failure, so nothing outside the window is touched.
    ASSERT_TRUE(IsOnScreen(HandOf(window))) << step;
    if (window.tutorialType == TutorialType::Move) {
        Pan(HandOf(window), PixelsOf(window.movePostion.at(1)));
    } else {
        Tap(HandOf(window));
    }
    CatchUp();
}
