/*
 * Plays through the island's guides by looking for arrows, tapping what they mark and reading the
 * pages that open. Marked finds the object under an arrow and FollowArrow taps it, while the other
 * helpers of IslandGuide deal with land signs, pages, foxes and finished orders. The tests first
 * reopen the guides they are about, then arrange the land with `Order` where they need to, and
 * only then call MSModel::Initialize and enter the island. The first test follows the guides in
 * order; the others act too early, in another order, or on one new thing after another.
 */
#include "config/table_data_mgr.h"
#include "engine/draw/window.h"
#include "engine/ui/button.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/island/guide/ms_guide_ui.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "game/island_arrows.h"
#include "guided_game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;
using testing::IsEmpty;

namespace {

class IslandGuide : public GuidedGame {
protected:
    static constexpr int kIslander = 92701, kSheaf = 96101;

    IslandGuide() : GuidedGame({.isVeteran = true}) {}

    /// Returns an object of this id that an arrow points at, preferably a built one.
    static MapObject* Marked(int id) {
        MapObject* marked = nullptr;
        for (const auto* arrow : IslandArrows()) {
            auto* object = arrow->Object().GetAbove<MapObject>();
            // Takes a later match only while the one held is not built. For the matches unbuilt A,
            // unbuilt B, built C and built D the result is C. Arrows that hang on no map object,
            // such as those on buttons, are passed over, and without a match the result is null.
            if (object && object->Id() == id && (!marked || !IslandPiece::Of(*marked).IsBuilt())) marked = object;
        }
        return marked;
    }
    static void WaitForCamera() {
        // The camera may only start to move a moment after the arrow appears. Without this pause
        // the check below could pass before the movement has begun.
        Wait(0.2);
        WaitFor("the camera", [] { return !CameraGestureMgr::Instance()->isCameraMoving; });
    }

    /// Taps an object that an arrow points at. The object must be in view, unless `maySearch` is set.
    static MapObject& FollowArrow(int id, bool maySearch = false) {
        WaitFor(Format("an arrow over {0}", id), [id] { return Marked(id) != nullptr; }, 10);
        WaitForCamera();
        // Looked up again after the camera has stopped, since the arrows may have changed during
        // the wait.
        MapObject& object = *Marked(id);
        // Checked before Aim, which would bring the object into view and so hide a guide that
        // failed to lead the camera there.
        EXPECT_TRUE(maySearch || IsOnScreen(OnScreen(object.Object().Position()))) << id;
        if (maySearch) Aim(object);
        Picture(Format("guide_arrow_{0}", id));
        EXPECT_TRUE(Tap(object)) << id;
        Wait(1);
        return object;
    }
    static void FollowArrowToArea(int area) {
        WaitForCamera();
        // closes the offer that may appear after a level-up
        if (IsOpen("MSActivityAppearUI")) Press("MSActivityAppearUI/closeButton");
        // The dictionary holds the areas that are still locked. An area must therefore not be open
        // yet when this is called, and its entry vanishing is the sign below that the land was
        // opened.
        const auto sign = MapMgr::msmapUnlockCacheDict().at(area).slider;
        EXPECT_TRUE(sign->Object().GetBelow<MSGuideArrowTip>()) << area;
        Picture(Format("guide_area_{0}", area));
        Press(sign->unlockButton->Object());
        WaitFor("the new land", [area] { return !MapMgr::msmapUnlockCacheDict().contains(area); });
    }
    static void ReadPage() {
        WaitForWindow("MSGuideUI");
        WaitFor("the page's end", [] { return IsShown("des2Text"); });
        Picture(Format("guide_island_page_{0}", static_cast<int>(UIMgr::GetUI<MSGuideUI>("MSGuideUI")->mSGuideEnum)));
        Tap(GameWindow::Size() * 0.5f);  // the page says to tap anywhere
    }
    /// Presses the button over the object to send a fox there, and waits until the fox has finished. Tap the object
    /// first.
    static void SendFox(const MapObject& object) {
        // Brings both the object and the space 3 units above its mount into view, so that the
        // button over it can be pressed.
        LookAt(object.TipMountPosition(), object.TipMountPosition() + Vec3(0, 3));
        Press(object.Object(), "button");
        Skip(10min);
        Wait(2);
    }
    static void Deliver() {
        // Handing over an order brings up the level-up window, which must be closed before the
        // next arrow can be followed. The order itself is handed over by the caller.
        WaitForWindow("RoleLevelUpUI");
        Press("RoleLevelUpUI/okButton");
    }

    static void GoHome() {
        Press("backBaseCampButton");
        // Waits for the entrance button as well as the map, so that GoToIsland can be called right
        // afterwards.
        WaitFor("home", [] { return !MapMgr::isMapInitializeLoading && CanPress("activityEntranceButton"); });
    }
};

TEST_F(IslandGuide, LeadsFromTheGateToTheThirdArea) {
    ReopenGuides({MSEntranceGuide, MSMergeNpcGuide, MSCropGuide, MSCollectCropGuide, MSNpcOrderGuide, MSWorkerGuide,
                  MSCollectTipGuide, MSCollectTipFinishGuide, MSOpenTreasureChestGuide, MSMiracleSeatGuide,
                  MSShopUnLockGuide, MSGetWorkerGuide, MSMiracleGuide, MSSecondaryMiracleGuide, MSBigRuinGuide,
                  MSBigRuinRepairGuide, MSGetOnceCollectChest});
    // A veteran has already read the foxes' notes, so put new ones on the island.
    Order("island-put 97402 7 11");
    Order("island-put 97402 6 10");
    CatchUp();
    MSModel::Initialize(false);
    Wait(1);
    Picture("guide_island_gate");
    Press("MSGuideUI/entranceButton");
    WaitForStep(MSEntranceGuide, 31010);
    EXPECT_TRUE(TutorialMgr::CheckShowTutorialOver()) << "the hand invites, but does not block the garden";
    Follow(MSEntranceGuide, 31010);
    // The reopened window shows its cards in another order. The guide must still point at the right one.
    Press("DuplicateEnranceUI/closeButton");
    Wait(1);
    Follow(MSEntranceGuide, 31010);  // the guide points at the gate again
    Follow(MSEntranceGuide, 31020);
    ReadPage();
    EXPECT_TRUE(IsDone(MSEntranceGuide));

    Follow(MSMergeNpcGuide, 32010);
    Press("MSNewNpcAppearUI/okButton");
    WaitForStep(MSMergeNpcGuide, 32020);
    GoHome();
    EXPECT_THAT(IslandArrows(), IsEmpty()) << "arrows stay on the island";
    EXPECT_TRUE(TutorialMgr::CheckShowTutorialOver());
    // Leaving in the middle of step 32020 must not lose the place: the arrow over the islander has
    // to be there again on return.
    GoToIsland();
    FollowArrow(kIslander);
    ReadPage();
    WaitForStep(MSMergeNpcGuide, 32040);
    FollowArrowToArea(100);
    ReadPage();
    EXPECT_TRUE(IsDone(MSMergeNpcGuide));

    // Breaks the connection between two guides, so the crop guide has to start from its first step
    // after the reconnection.
    CutConnection();
    Reconnect();
    Follow(MSCropGuide, 33000);
    FollowArrow(TutorialMgr::MS_CROP_ID);
    FollowArrow(kSheaf);
    WaitForStep(MSNpcOrderGuide, 35000);
    GoHome();
    GoToIsland();
    FollowArrow(kIslander);
    WaitForStep(MSNpcOrderGuide, 35010);
    // Restarts with the order's window open. The step belongs to that window, so the arrow must
    // first lead to the islander again before 35010 can show.
    Restart();
    GoToIsland();
    FollowArrow(kIslander);
    WaitForStep(MSNpcOrderGuide, 35010);
    Press("MSOrderUI/closeButton");
    GoHome();
    EXPECT_FALSE(TutorialModel::HasAnyNotCompletedTutorial()) << "the guide does not hold back news";
    GoToIsland();
    FollowArrow(kIslander);
    WaitForStep(MSNpcOrderGuide, 35010);
    Press("MSOrderUI/closeButton");
    // The same step number covers two places. With the window closed the hand leads back to it,
    // and the second call then follows the hand inside the window and completes the order.
    Follow(MSNpcOrderGuide, 35010);  // leads back to the order's window
    Follow(MSNpcOrderGuide, 35010);
    Deliver();
    WaitForStep(MSNpcOrderGuide, 35020);
    Restart();
    GoToIsland();
    FollowArrowToArea(101);

    TutorialMgr::ClickMSCropOutputMapObject();  // a harvest in between must not remove an arrow
    FollowArrow(TutorialMgr::MS_Worker_ID);
    ReadPage();
    // The second id stands twice because two ruins share it. Each round taps a ruin, sends a fox
    // and taps again once the work is finished. Marked prefers a built object, so that last tap
    // goes to the ruin just finished and not to its untouched twin.
    for (const int ruin :
         {TutorialMgr::MS_WorkerCollect_ID1, TutorialMgr::MS_WorkerCollect_ID2, TutorialMgr::MS_WorkerCollect_ID2}) {
        SendFox(FollowArrow(ruin));
        FollowArrow(ruin);
    }
    FollowArrow(kIslander + 1);
    Picture("guide_second_order");
    // Rows count from 0, so this is the second order in the list.
    Press(Row(1), "completeButton");
    Deliver();
    FollowArrowToArea(102);
    // Several of these guides were never followed by a step number above. They must have been
    // completed by the actions alone.
    for (const auto section : {MSCropGuide, MSCollectCropGuide, MSNpcOrderGuide, MSWorkerGuide, MSCollectTipGuide,
                               MSCollectTipFinishGuide, MSGetOnceCollectChest}) {
        EXPECT_TRUE(IsDone(section)) << static_cast<int>(section);
    }
    EXPECT_TRUE(TutorialMgr::CheckShowTutorialOver());
    EXPECT_TRUE(CanPress("MSUI/handBookButton")) << "the first cleared ruin unlocks the handbook";
}

TEST_F(IslandGuide, GoesOnWhenThePlayerIsTooQuick) {
    ReopenGuides({MSMergeNpcGuide, MSCropGuide, MSCollectCropGuide, MSNpcOrderGuide, MSWorkerGuide, MSCollectTipGuide});
    MSModel::Initialize(false);
    GoToIsland();
    // Drag one of the three tokens away before the greeting appears, also when a restart has repeated the greeting.
    const auto dragTokenAway = [] {
        // Moves the token through the map itself instead of by touch, so it does not depend on
        // what the greeting lets through. Cell (5, 7) must hold an object at this point.
        MapMgr::GetMapGridData(Point(5, 7))->Entity()->MoveEnd_NoMergeForGuid(*MapMgr::GetMapGridData(Point(7, 5)));
    };
    dragTokenAway();
    ReadPage();
    WaitForStep(MSMergeNpcGuide, 32010);
    Restart();
    GoToIsland();
    dragTokenAway();
    ReadPage();
    Follow(MSMergeNpcGuide, 32010);
    Press("MSNewNpcAppearUI/okButton");
    WaitForStep(MSMergeNpcGuide, 32020);
    WaitForCamera();
    // Buys the land before visiting the islander, the reverse of the order in which the guide asks
    // for it. The sign is pressed directly, because FollowArrowToArea would expect an arrow there
    // already.
    const auto sign = MapMgr::msmapUnlockCacheDict().at(100).slider;
    LookAt(sign->Object().Position(), Marked(kIslander)->Object().Position());
    Press(sign->unlockButton->Object());
    FollowArrow(kIslander);
    ReadPage();
    // Both pages are due now, the islander's and the one for the land bought early, so they follow
    // one another.
    ReadPage();
    EXPECT_TRUE(IsDone(MSMergeNpcGuide));
    // Remove one of the three seedlings that make the crop, and move another. The guide must then show two merges: one
    // that makes the missing seedling, and one that makes the crop.
    MapMgr::RemoveMapObjectEntity(*MapMgr::GetMapGridData(Point(11, 4))->Entity());
    MapMgr::GetMapGridData(Point(10, 6))->Entity()->MoveEnd_NoMergeForGuid(*MapMgr::GetMapGridData(Point(11, 8)));
    GoHome();
    GoToIsland();
    WaitForStep(MSCropGuide, 33000);
    for (int drags = 0; !MapMgr::GetMapObjectEntityByIDForUnlock(TutorialMgr::MS_CROP_ID); ++drags) {
        // Allows six drags at most, numbered 0 to 5. A guide that keeps showing a merge without
        // getting closer to the crop then fails here instead of looping forever.
        ASSERT_LT(drags, 6);
        Follow(MSCropGuide, 33000);
        // The merge must have settled before the loop looks for the crop, or a finished one could
        // be missed and a further drag awaited in vain.
        WaitForRest();
    }
    FollowArrow(TutorialMgr::MS_CROP_ID);
    GoHome();
}

TEST_F(IslandGuide, GoesOnIfThePlayerBuysLandAndOpensItsChestsFirst) {
    constexpr int kChest = 97101;
    ReopenGuides({MSMergeNpcGuide, MSCropGuide, MSCollectCropGuide, MSNpcOrderGuide, MSWorkerGuide, MSCollectTipGuide,
                  MSOpenTreasureChestGuide});
    Order("island-area 301");
    for (const char* cell : {"7 11", "6 10"}) Order(Format("island-put {0} {1}", TutorialMgr::MS_Worker_ID, cell));
    MSModel::Initialize(false);
    GoToIsland();
    ReadPage();
    Follow(MSMergeNpcGuide, 32010);
    Press("MSNewNpcAppearUI/okButton");
    FollowArrow(kIslander);
    ReadPage();
    FollowArrowToArea(100);
    ReadPage();
    Follow(MSCropGuide, 33000);
    // Looks for a chest anew in each round, because opening one takes it off the map. The loop
    // ends when none is left.
    while (MapObject* chest = MapMgr::GetMapObjectEntityByIDForUnlock(kChest)) {
        Aim(*chest);
        Tap(*chest);
        Press("openButton");
        Wait(2);
    }
    Picture("guide_chests_emptied");
    // Aiming at the chests has moved the camera away from the guide's objects, so from here the
    // arrows may be searched for.
    FollowArrow(TutorialMgr::MS_CROP_ID, true);
    FollowArrow(kSheaf, true);
    FollowArrow(kIslander, true);
    Follow(MSNpcOrderGuide, 35010);
    Deliver();
    FollowArrowToArea(101);
    FollowArrow(TutorialMgr::MS_Worker_ID);
    ReadPage();
}

TEST_F(IslandGuide, PointsAtNoWorkForFoxesBeforeTheirNotesAreRead) {
    constexpr int kSeat = 97701, kSpirea = 94501;
    ReopenGuides(
        {MSWorkerGuide, MSCollectTipGuide, MSCollectTipFinishGuide, MSMiracleSeatGuide, MSSecondaryMiracleGuide});
    for (const int area : {100, 101}) Order(Format("island-area {0}", area));
    for (const char* cell : {"7 11", "6 10"}) Order(Format("island-put {0} {1}", TutorialMgr::MS_Worker_ID, cell));
    MSModel::Initialize(false);
    GoToIsland();
    const auto isMarked = [](int id) { return Marked(id) != nullptr; };
    const auto expectOnlyNotes = [&] {
        // Waits for the arrows over the notes first. Otherwise the checks below could pass merely
        // because no arrow had appeared yet.
        WaitFor("the arrows over the notes", [&] { return isMarked(TutorialMgr::MS_Worker_ID); });
        for (const int id : {kSeat, kSpirea, 93307}) EXPECT_FALSE(isMarked(id)) << id;
    };
    expectOnlyNotes();
    // Opens more land while the notes are still unread. The same expectation is checked before
    // this, after it and after a restart, since each of these could bring up arrows too early.
    MapMgr::MSUnlockTerrain(TableDataMgr::GetSingleGreenHillMapUnlockData(102), true);
    WaitFor("the new land", [] { return !MapMgr::msmapUnlockCacheDict().contains(102); });
    Wait(1);
    Picture("guide_notes_unread");
    expectOnlyNotes();
    Restart();
    GoToIsland();
    EXPECT_FALSE(MapMgr::msmapUnlockCacheDict().contains(102));
    expectOnlyNotes();
    FollowArrow(TutorialMgr::MS_Worker_ID, true);
    ReadPage();
    // There is no wait after the page, so these arrows must appear as soon as the notes are read.
    EXPECT_TRUE(isMarked(kSeat));
    EXPECT_TRUE(isMarked(TutorialMgr::MS_WorkerCollect_ID1));
}

TEST_F(IslandGuide, PointsAtEachNewThingUntilItHasBeenTried) {
    constexpr int kChest = 97101, kSeat = 97701, kMirror = 93307, kPalace = 93308, kMill = 94401;
    ReopenGuides({MSOpenTreasureChestGuide, MSMiracleSeatGuide, MSShopUnLockGuide, MSGetWorkerGuide, MSMiracleGuide,
                  MSSecondaryMiracleGuide, MSBigRuinGuide, MSBigRuinRepairGuide});
    for (const int area : {100, 101, 102, 103}) Order(Format("island-area {0}", area));
    for (const char* cell : {"6 3", "4 8", "6 8", "8 6"}) Order(Format("island-put {0} {1}", kMirror, cell));
    MSModel::Initialize(false);
    GoToIsland();

    FollowArrow(kSeat, true);
    EXPECT_TRUE(IsDone(MSMiracleSeatGuide));
    // Each of the four mirrors placed above needs its own visit, so an arrow must come back after
    // every tap. The palace is awaited only after the last of them.
    for (int mirrors = 0; mirrors < 4; ++mirrors) {
        FollowArrow(kMirror, true);
        Wait(1);
    }
    EXPECT_TRUE(IsDone(MSSecondaryMiracleGuide));
    WaitFor("the miracle", [] { return MapMgr::GetMapObjectEntityByID(kPalace) != nullptr; });
    Wait(2);
    Tap(Usable(kPalace));
    // Looks up the palace again after the tap and sends a fox there. Its guide counts as done only
    // once the arrow over the finished building has been followed too.
    SendFox(Usable(kPalace));
    FollowArrow(kPalace);
    EXPECT_TRUE(IsDone(MSMiracleGuide));

    FollowArrow(kChest, true);
    // Tapping the chest opens a window, and the arrow must move on to the button inside it.
    EXPECT_TRUE(Find("openButton").GetBelow<MSGuideArrowTip>());
    Picture("guide_chest");
    Press("openButton");
    EXPECT_TRUE(IsDone(MSOpenTreasureChestGuide));
    Wait(1);

    FollowArrow(TutorialMgr::MS_ExtraWorker_ID, true);
    ReadPage();
    EXPECT_TRUE(IsDone(MSGetWorkerGuide));

    // The mill takes two visits with a guide for each: the first ends when the fox has finished,
    // the second when the arrow is followed again.
    SendFox(FollowArrow(kMill, true));
    EXPECT_TRUE(IsDone(MSBigRuinGuide));
    FollowArrow(kMill, true);
    EXPECT_TRUE(IsDone(MSBigRuinRepairGuide));

    // This arrow hangs on a button and not on a map object, so FollowArrow could not find it. The
    // reference is kept to check that the same button has lost its arrow once the shop is open.
    const SceneObject& shop = Find("MSUI/shopButton");
    EXPECT_TRUE(shop.GetBelow<MSGuideArrowTip>());
    Press(shop);
    WaitForWindow("MSShopUI");
    EXPECT_TRUE(IsDone(MSShopUnLockGuide));
    EXPECT_FALSE(shop.GetBelow<MSGuideArrowTip>());
}

}  // namespace
