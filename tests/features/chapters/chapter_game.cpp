/*
 * Plays chapters through the buttons that a player would press, and waits after each step until
 * the game has followed. The usual order is OpenPanel(), Enter() or Play(), then GoToCards(),
 * LeaveCards() and GoHome(). Each function expects the window that the one before it has left
 * open.
 */
#include "features/chapters/chapter_game.h"

#include "features/chapters/select/chapter_select_ui_ctrl.h"
#include "map/camera/camera_gesture_mgr.h"
#include "protocol/messages.h"

void ChapterGame::WaitForStatus(ChapterState state) {
    WaitFor(Format("the chapter's state {0}", static_cast<int>(state)), [state] { return Status() == state; });
}

void ChapterGame::PassAllBefore(int chapter) {
    // Starts at 1 and stops before `chapter`, so for chapter 1 nothing changes. An existing count
    // is replaced by 1.
    for (int before = 1; before < chapter; ++before) Record(before).pass_count = 1;
}

void ChapterGame::SetGems(int gems) {
    // The call takes a difference, not a total: to get from 50 gems to 20, it sends -30.
    PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_DIAMOND, GameProto::ECMT_CLICK_DIAMOND_PROPS,
                                            gems - Player().CurrentGem());
}

void ChapterGame::OpenPanel(int chapter) {
    if (Top() == "MainUI") Press("chapterButton");
    WaitFor("the gallery", [] { return CanPress("goLastChapterButton"); });
    // The rows of the gallery count from 0, and the first chapter lies in row CHAPTER_START_INDEX.
    Press(Row(chapter + ChapterSelectUICtrl::CHAPTER_START_INDEX - 1), "itemButton");
    WaitFor("the chapter's panel", [] { return CanPress("startButton"); });
    Wait(0.4);  // until the panel has grown to its full size
}

void ChapterGame::Enter(int chapter) {
    OpenPanel(chapter);
    Press("startButton");
    WaitFor("the board", [] { return Status() != ChapterState::ChapterScelet; });
}

void ChapterGame::ListenToTheGod() {
    WaitForWindow("AncientGodGuideUI");
    // The number of taps is left open, because it depends on the length of the dialogue.
    while (IsOpen("AncientGodGuideUI")) {
        Wait(0.4);
        Tap(Vec2(40, 400));
    }
}

void ChapterGame::Play(int chapter) {
    Enter(chapter);
    if (ChapterModel::IsChallengeChaper()) {
        if (IsOpen("AncientGodGuideUI")) ListenToTheGod();
        Press("checkTaskInterface_Chall/closeButton");
        WaitForStatus(ChapterState::ChallengeCountDown);
    }
    WaitForStatus(ChapterState::ChapterRun);
    // Drags aim at places on the screen, which would shift while the camera still moves.
    WaitFor("the camera", [] { return !CameraGestureMgr::Instance()->isCameraMoving; });
}

void ChapterGame::GoToCards() {
    WaitForWindow("ChapterBillingPageUI");
    Press("generalInterface/continueButton");
}

void ChapterGame::LeaveCards() {
    Press("selectRewardInterface/continueButton");
    Press("clickExitButton");
    WaitForWindow("ChapterSelectUI");
}

void ChapterGame::GoHome() {
    WaitFor("the gallery", [] { return CanPress("backBaseCampButton"); });
    Press("backBaseCampButton");
    UntilPlaying();
}
