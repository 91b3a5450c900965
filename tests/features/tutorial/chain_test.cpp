/*
 * Tests the chain of forced lessons from both ends. The ForcedChain tests play it as a new player
 * would, from the first lesson on, and check that it survives touches elsewhere, restarts, lost
 * connections, other screen sizes and stricter settings. The GuidedGame tests reopen only some
 * late lessons and then change the board, to see whether a lesson is repeated, skipped or still
 * playable. Where the board no longer suits a lesson, several tests expect exactly one logged
 * failure and take it from the log.
 */
#include "beginner.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/keys.h"
#include "engine/input/picking.h"
#include "engine/input/simulate.h"
#include "features/main/setting_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;

namespace {

class ForcedChain : public Beginner {
protected:
    // Turns the hand's pixel into a cell of the map, because only the cell can be compared between
    // screens of different sizes.
    static Point CellUnderHand(const Lesson& lesson) {
        const Vec2 hand = HandOf(WaitForPointer(lesson.section));
        EXPECT_TRUE(IsOnScreen(hand));
        return MapMgr::GetPointByWorldPos(CameraGestureMgr::Instance()->gameCamera->ScreenToWorld(hand));
    }

    static void TouchElsewhere() {
        const Vec2 size = GameWindow::Size();
        const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
        // The corners are fractions of the window, so they fit any size: at 1024 by 768 the first
        // is about pixel (51, 61).
        for (const Vec2 corner : {Vec2{0.05f, 0.08f}, {0.95f, 0.08f}, {0.05f, 0.92f}, {0.88f, 0.08f}})
            Tap(size * corner);
        Pan(size * Vec2{0.1f, 0.5f}, size * Vec2{0.2f, 0.3f});
        // The first press of the back key must open the question about quitting, and the second
        // must close it again.
        for (const char* top : {"QuitGameUI", "MainUI"}) {
            Simulated::PressKey(Key::Back);
            // Leaves the key down for one frame, so that the game can notice it before it is
            // released.
            Frame();
            Simulated::ReleaseKey(Key::Back);
            Wait(0.2f);
            EXPECT_EQ(Top(), top);
        }
        // The drag above would have moved the map if the guide had let it through.
        EXPECT_EQ(CameraGestureMgr::Instance()->CameraPosition(), camera);
    }
};

TEST_F(ForcedChain, LeadsThroughAllLessonsAndAllowsNothingElse) {
    for (const Lesson& lesson : kLessons) {
        SCOPED_TRACE(NameOf(lesson.section));
        Go(lesson);
        constexpr int kDragLikeTheHand = 92300063, kWhatNext = 30300119;
        // Only the first lesson shows a tip of its own; the others share one.
        EXPECT_EQ(Text("helpTipText"), L10NMgr::GetText(lesson.section == Save ? kDragLikeTheHand : kWhatNext));
        TouchElsewhere();
        DoAsShown(lesson);
    }
    WaitForRest();
    // Looks at the last save only, and only at its beginning: the version and the progress of
    // Save. What follows may differ.
    EXPECT_THAT(BodiesSent(CmdProto::SaveTutorial).back(), testing::HasSubstr(R"({"VERSION":"2","Save":30,)"));
    EXPECT_TRUE(TutorialMgr::CheckShowTutorialOver());
    EXPECT_FALSE(TutorialModel::HasAnyNotCompletedTutorial());
    Press("shopButton");
    WaitForWindow("ShopUI");
    // Closes the shop so that the comparison starts from the main screen.
    UIMgr::HideUI("ShopUI");
    ExpectSameAfterRestart();
}

TEST_F(ForcedChain, GoesOnAfterRestartsAndLostConnectionsOnAnyScreen) {
    bool isLastWide = false;
    for (const Lesson& lesson : kLessons) {
        SCOPED_TRACE(NameOf(lesson.section));
        Go(lesson);
        const int step = GuideProgress::GetSectionIndex(lesson.section);
        Restart();
        // A restart in the middle of a lesson must neither lose nor advance its step. The page is
        // announced again, which is why Go is called a second time.
        EXPECT_EQ(GuideProgress::GetSectionIndex(lesson.section), step);
        Go(lesson);
        // The hand must point at the same cell on a wide and on a narrow screen. The lessons themselves are played on a
        // wide and on a narrow screen by turns.
        const Point cell = CellUnderHand(lesson);
        // Tries the size of the last lesson first, then the other one, on which the lesson is
        // played. The first lesson goes from 1024 by 768 to 1680 by 720 and is played wide; the
        // second goes back and is played narrow.
        for (const bool isWide : {isLastWide, !isLastWide}) {
            GameWindow::Resize(isWide ? 1680 : 1024, isWide ? 720 : 768);
            Wait(0.3);
            // The lesson about moving the map points at no particular cell.
            EXPECT_TRUE(CellUnderHand(lesson) == cell || lesson.section == NewMandatory_MoveMap);
        }
        isLastWide = !isLastWide;
        CutConnection();
        Reconnect();
        // After the reconnection the game may announce the lesson again or just go on with it;
        // both are accepted.
        if (IsOpen("NewMandatoryGuideUI")) Go(lesson);
        DoAsShown(lesson);
        CutConnection();  // loses the connection just before the next lesson
        Reconnect();
    }
}

TEST_F(ForcedChain, AStepMakesWayForAWindowAndFindsItsCellsAtAnyZoom) {
    Go(kLessons[0]);
    UIMgr::ShowUI("ShopUI");
    Press("ShopUI/closeButton");
    // Zooms and moves the camera after the step has begun, so a hand placed by the old view would
    // miss its cells.
    CameraGestureMgr::Instance()->ScaleCameraInstant(3);
    CameraGestureMgr::Instance()->MoveCameraInstant({-5, 20, 0});
    DoAsShown(kLessons[0]);
}

TEST_F(ForcedChain, CanBeDoneWithTheStricterSettings) {
    for (const auto setting : {SettingLeftItemType::ConfirmClick, SettingLeftItemType::MultifyMerge}) {
        SettingModel::Switch(setting, true);
    }
    for (const Lesson& lesson : kLessons) {
        SCOPED_TRACE(NameOf(lesson.section));
        Go(lesson);
        DoAsShown(lesson);
    }
    // Shows that playing the lessons has not switched the merging option off again.
    EXPECT_TRUE(MergeMgr::IsOverlappingMerge());
}

TEST_F(ForcedChain, MovingTheFirstEggsSkipsTheirLessonAndLeadsOn) {
    MapObject& egg = *MapMgr::GetMapGridData(Point(8, 2))->Entity();
    // Moves the egg by code, since the guide blocks touches, and without a merge, so the lesson
    // loses its starting position.
    egg.MoveEnd_NoMergeForGuid(*MapMgr::GetMapGridData(Point(2, 1)));
    WaitFor("the first lesson's end", [] { return IsDone(Save); });
    // Exactly one failure may be logged: the skipped lesson is reported once.
    EXPECT_THAT(TakeLoggedFailures(), testing::SizeIs(1));
    WaitForWindow("NewMandatoryGuideUI");
    Press("goButton");  // shows no hand yet: opening the forest needs a creature, but the eggs are not merged
    Wait(2);
    // Merges the eggs after all, which yields the creature that the next lesson needs.
    ASSERT_TRUE(Drag(egg, {7, 2}));
    Go(kLessons[1]);
    DoAsShown(kLessons[1]);
}

TEST_F(GuidedGame, ALessonIsAnnouncedAgainUntilItsButtonLeadsThere) {
    ReopenGuides({NewMandatory_FiveNerge});
    TutorialMgr::CheckToShowTutorialUI();
    // The replies are held back, so the waiting screen stays until ReleaseReplies.
    StayCovered();
    EXPECT_FALSE(CanPress("goButton")) << "the button is above the waiting screen, but must not react";
    ReleaseReplies();
    WaitForWindow("NewMandatoryGuideUI");
    UIMgr::BackwardToUI("MainUI");  // closes the lesson's window, as the announcement of the island may do
    WaitForWindow("NewMandatoryGuideUI");
    Press("goButton");
    WaitForStep(NewMandatory_FiveNerge, 55010);
    EXPECT_FALSE(IsOpen("NewMandatoryGuideUI"));
}

TEST_F(GuidedGame, ObstaclesInALessonDoNotBlockThePlayer) {
    constexpr int kFoundation = 73201, kCoins = 10201;
    ReopenGuides({NewMandatory_FiveNerge});
    TutorialMgr::CheckToShowTutorialUI();
    Press("goButton");
    const Vec2 hand = HandOf(WaitForStep(NewMandatory_FiveNerge, 55010));
    const Camera& camera = *CameraGestureMgr::Instance()->gameCamera;
    // Drops the ball exactly where the hand points, so it lies over the object to be dragged. The
    // coins take a cell of the board itself.
    const MapObject* ball = TrophyBallMgr::AddTrophyBall(camera.ScreenToWorld(hand), kFoundation);
    MapMgr::AddMapObjectOnGrid({8, 0}, kCoins);
    Wait(1);
    // Without this check the test could pass even if the ball had landed elsewhere and blocked
    // nothing.
    ASSERT_EQ(PickAt(camera, hand), &ball->Object());
    Follow(NewMandatory_FiveNerge, 55010);
    WaitFor("the lesson's end", [] { return IsDone(NewMandatory_FiveNerge); });
}

TEST_F(GuidedGame, MergingTheSproutsEarlySkipsTheirLesson) {
    ASSERT_TRUE(Drag(*MapMgr::GetMapGridData(Point(6, 0))->Entity(), {5, 3}));
    WaitForRest();
    // A cured cell proves that the drag really merged the sprouts.
    ASSERT_TRUE(MapMgr::GetMapGridData(Point(5, 4))->IsCured());
    ReopenGuides(
        {NewMandatory_MergeFlame, NewMandatory_DoubleCollect, NewMandatory_ClickCrystal, NewMandatory_FiveNerge});
    TutorialMgr::CheckToShowTutorialUI();
    Wait(6);  // a lesson that still waits would be announced again within this time
    EXPECT_THAT(TakeLoggedFailures(), testing::SizeIs(1));
    // Four lessons were reopened and none may be left, so those after the skipped one must be
    // settled too.
    EXPECT_FALSE(TutorialModel::HasAnyNotCompletedTutorial());
    Press("shopButton");
    WaitForWindow("ShopUI");
}

TEST_F(GuidedGame, TheMergingLessonIsRepeatedWhenItsResultIsGone) {
    ReopenGuides({NewMandatory_DoubleCollect, NewMandatory_ClickCrystal, NewMandatory_FiveNerge});
    TutorialMgr::CheckToShowTutorialUI();
    EXPECT_THAT(TakeLoggedFailures(), testing::SizeIs(1));
    Press("goButton");
    // This lesson was not among the reopened ones. The guide goes back to it because the board
    // lacks what it should have produced, and then leads on to the harvest.
    Follow(NewMandatory_MergeFlame, 52010);
    WaitForWindow("NewMandatoryGuideUI");
    Press("goButton");
    WaitForStep(NewMandatory_DoubleCollect, 53010);
}

TEST_F(GuidedGame, TheLessonOfTheFiveMergeIsSkippedWhenABoxFillsTheGap) {
    constexpr int kDriftingBox = 70030;
    ReopenGuides({NewMandatory_FiveNerge});
    TutorialMgr::CheckToShowTutorialUI();
    Press("goButton");
    WaitForStep(NewMandatory_FiveNerge, 55010);
    // Uses the same cell as the coins in the test about obstacles, but here the lesson has to give
    // way. That the shop can be opened shows that the player is free again.
    MapMgr::AddMapObjectOnGrid({8, 0}, kDriftingBox);
    Wait(0.5);
    Press("shopButton");
    WaitForWindow("ShopUI");
}

}  // namespace
