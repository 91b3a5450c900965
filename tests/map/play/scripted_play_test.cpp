/*
 * Plays the game with simulated touches and checks what the client, the server and the board hold
 * afterwards. The tests prepare objects, act on them by tap, drag, hold or press, and wait until
 * the outcome is settled before they look at it. Many end in `ExpectAgreement`, which compares
 * both sides, and some also change the map and restart. Waiting matters throughout, because
 * creatures and animations go on moving between two touches.
 */
#include "engine/input/simulate.h"
#include "engine/scene/life.h"
#include "engine/ui/button.h"
#include "features/league/tasks/league_activity_task_data.h"
#include "game/alliance_task.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "ledger.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/map_unlock_slider.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"

namespace {

constexpr int kCrystalColumn = 10104, kDew = 10301, kSprout = 20101, kSpruce = 20201, kHouse = 30101, kEgg = 55001,
              kCreature = 55002;

class ScriptedPlay : public Game {
protected:
    static MapGrid& Cell(Point point) { return *MapMgr::GetMapGridData(point); }

    /// Repeats the touch until it works, because a creature may be in front of the target.
    static void Insist(const std::function<bool()>& touch) { WaitFor("a free view", touch); }

    // Takes a fresh count with each call, so a caller has to store the value from before an action
    // in order to compare it later.
    static int DeadCells() {
        return static_cast<int>(std::ranges::count(MapMgr::MapGrids(), MapGridState::UnlockButDead, &MapGrid::Status));
    }

    // Compares the board with one snapshot twice, first after a visit to chapter 1 and then after
    // a restart. The number of objects is checked separately from the facts.
    static void ExpectSameBoardAfterAnotherMapAndARestart() {
        // Creatures are made idle before the snapshot, so that an action in progress is not part
        // of what gets compared.
        for (MapObject* object : AllObjects()) {
            if (object->IsMonster()) object->SwitchStatusToIdle();
        }
        ExpectAgreement();
        const Facts asLeft = FactsOfClient();
        const auto count = AllObjects().size();
        LeaveForChapter(1);
        ComeHome();
        ExpectSameFacts(FactsOfClient(), asLeft, "before the other map");
        EXPECT_EQ(AllObjects().size(), count);
        // The snapshot is not renewed here, so a difference that arose on the way to the other map
        // and back cannot become the new standard.
        Restart();
        ExpectSameFacts(FactsOfClient(), asLeft, "before the restart");
        EXPECT_EQ(AllObjects().size(), count);
        ExpectSoundBoard();
        ExpectAgreement();
    }
};

TEST_F(ScriptedPlay, ClientAndServerAgreeAfterAMinuteOfProducing) {
    ASSERT_TRUE(Tap(Receive({kSpruce, kDew})));
    WaitForRest();
    // The ledger is created only after the received objects have come to rest, so that their
    // arrival is not among the changes it has to explain.
    Ledger& ledger = *new Ledger;

    MapObject& spruce = Usable(kSpruce);
    // Read before the loop, because the tree's own value falls to 0 while the number of taps is
    // still needed for the task's count below.
    const int taps = spruce.ClickOutPutCurrentMount();
    const auto counted = [] { return LeagueModel::CurTask()->CurrentCount(); };
    BeginAllianceTask(TaskType::Click, 99, kSpruce);
    for (int charges = taps; charges > 0; --charges) {
        Insist([&] { return Tap(spruce); });
        WaitUnheard(1);
    }
    EXPECT_EQ(spruce.ClickOutPutCurrentMount(), 0);
    EXPECT_GE(ledger.tally["taps"], 2);
    EXPECT_EQ(counted(), taps);

    MapObject& creature = Usable(kCreature);
    BeginAllianceTask(TaskType::Collect, 99, kSprout);
    DoubleTap(Usable(kSprout));
    // The id that the creature carries becomes nonzero at the harvest and 0 again at the delivery.
    // Both waits are needed, since 0 is also the value before it starts.
    WaitFor("a harvest", [&] { return creature.CarriedArticleId() != 0; });
    WaitFor("its delivery", [&] { return creature.CarriedArticleId() == 0; });
    EXPECT_GE(counted(), 1);

    MapObject& dew = Usable(kDew);
    // The cell is stored now because the dew is gone by the time its remains are looked up.
    const Point dewCell = dew.StaticPos();
    // Jumps to just before the end, so that the death itself happens while the game runs. With 60
    // left, the jump covers 59 and the wait of 2 passes the end.
    ClockControl::Jump(dew.SurvivalTime() - 1);
    BeginAllianceTask(TaskType::NaturalDeath, 99, kDew);
    WaitUnheard(2);
    EXPECT_GE(ledger.tally["deaths"], 1);
    EXPECT_EQ(Cell(dewCell).Entity()->Id(), kSprout);
    EXPECT_GE(counted(), 1);

    WaitForRest();
    MapObject& house = Usable(kHouse);
    const Point taken{7, 1};
    // The house covers more than one cell, so dropping it on `taken` also claims the diagonal
    // neighbour. The object there has to move aside and must end up on cured land.
    const MapObject* pushed = Cell(taken + Point::one).Entity();
    ASSERT_NE(pushed, nullptr);
    Insist([&] { return Drag(house, taken); });
    EXPECT_EQ(house.StaticPos(), taken);
    EXPECT_TRUE(pushed->IsPurified());

    ExpectAgreement();
    ExpectSoundBoard();
    ledger.Balance();
}

TEST_F(ScriptedPlay, CuredAndOpenedLandIsThereAfterARestart) {
    const CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    const Vec3 place = camera.CameraPosition();
    const float zoom = camera.OrthographicSize();
    Pan(OnScreen(MiddleOf({5, 6})), OnScreen(MiddleOf({4, 4})));
    // Only x and y are compared, so that depth does not count towards the distance.
    EXPECT_GT(Distance(camera.CameraPosition().XY(), place.XY()), 1);
    // The fingers close from 400 to 150, which zooms out and therefore makes the orthographic size
    // larger.
    Pinch(OnScreen(camera.CameraPosition()), 400, 150);
    EXPECT_GT(camera.OrthographicSize(), zoom);
    WaitUnheard(1);

    const int dead = DeadCells();
    ASSERT_TRUE(Tap(Receive({kCrystalColumn})));
    WaitForRest();
    const auto& cured = BeginAllianceTask(TaskType::PurifyTerrain, 99);
    ASSERT_TRUE(Tap(Usable(kCrystalColumn)));
    WaitForRest();
    // At least four cells must be cured, and the task must count exactly the cells that are no
    // longer dead. With 20 before and 15 after, the task has to show 5.
    EXPECT_LE(DeadCells(), dead - 4);
    EXPECT_EQ(cured.CurrentCount(), dead - DeadCells());

    const Point sealed{7, 7};
    ASSERT_TRUE(Drag(*Cell({8, 2}).Entity(), {7, 2})) << "the second creature brings the power that the area asks for";
    WaitForRest();
    // The sign is found through the lock id of the sealed cell, so it is looked up while the area
    // is still locked.
    const MapUnlockSlider& sign = *MapMgr::mapUnlockCacheDict().at(Cell(sealed).sealLockId).slider;
    // Brings the sign into view first, because the press is a touch on the screen.
    LookAt(sign.Object().Position(), sign.Object().Position());
    Press(sign.unlockButton->Object());
    WaitForRest();
    EXPECT_NE(Cell(sealed).Status(), MapGridState::Locked);

    ExpectSameBoardAfterAnotherMapAndARestart();
}

// The egg is dragged straight from where it was received instead of being tapped first. A copy
// left behind by either move would show in the facts or in the number of objects.
TEST_F(ScriptedPlay, MovingFloatingObjectsDoesNotDuplicateThem) {
    ASSERT_TRUE(Drag(Receive({kEgg}), {10, 1}));
    ASSERT_TRUE(Drag(Usable(kCreature), {5, 5}));
    ExpectSameBoardAfterAnotherMapAndARestart();
}

TEST_F(ScriptedPlay, AnObjectThatLandsDuringAMergePreviewReturnsToItsCell) {
    // Clears the cell first if it is occupied, so the three columns can be placed whatever the map
    // has there.
    const auto put = [](Point cell) -> MapObject& {
        if (Cell(cell).Entity()) MapMgr::RemoveMapObjectEntity(cell);
        return *MapMgr::AddMapObjectOnGrid(cell, kCrystalColumn);
    };
    const Point meeting{8, 2};
    put(meeting);
    MapObject &flying = put({8, 1}), &held = put({7, 0});
    // The point is worked out before the hold and kept, since the pointer has to move there again
    // after the landing.
    const auto point = Aim(held, MiddleOf(meeting));
    ASSERT_TRUE(point);
    AnimMgr::PlayTipFlyAnimation_NewYear(flying, MiddleOf({30, 1}), MiddleOf({8, 1}));
    ASSERT_TRUE(Hold(held, MiddleOf(meeting)));
    // These two checks make sure that the case has really come about: the object already takes
    // part in the merge preview while its flight still hides it.
    ASSERT_EQ(flying.CurrentStatusName(), StatusName::MergeAnimationStatus);
    ASSERT_FALSE(flying.Object().IsActive());

    WaitFor("the landing", [&] { return flying.Object().IsActive(); });
    Simulated::Move(*point);
    // One frame has to pass between the move and the release, so that the game handles the move
    // while the object is still held.
    Frame();
    Release();
    WaitForRest();
    EXPECT_EQ(Cell({8, 1}).Entity(), &flying);
}

TEST_F(ScriptedPlay, ADropAfterALongPauseReachesTheServer) {
    MapObject& house = Usable(kHouse);
    const Point shore{7, 0};
    Insist([&] { return Hold(house, MiddleOf(shore)); });
    // The clock jumps between pausing and resuming, so the 45 seconds pass while the app is in the
    // background and the house is still held.
    Life::AppPaused(true);
    ClockControl::Jump(45);
    Life::AppPaused(false);
    Release();
    EXPECT_FALSE(Reconnect());
    EXPECT_EQ(house.StaticPos(), shore);
    ExpectAgreement();
}

TEST_F(ScriptedPlay, AHeldObjectReturnsToItsCellWhenTheConnectionIsLost) {
    MapObject& house = Usable(kHouse);
    const Point home = house.StaticPos();
    Insist([&] { return Hold(house, MiddleOf({7, 0})); });
    CutConnection();
    // The frame lets the client run once without a connection before the release. The house must
    // then be back at its old cell, unlike after the pause above, where the drop counts.
    Frame();
    Release();
    EXPECT_FALSE(Reconnect());
    EXPECT_EQ(house.StaticPos(), home);
    ExpectAgreement();
}

}  // namespace
