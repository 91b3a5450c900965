/*
 * Plays drags on a simulated board, from the press of the finger to the reports that the drop
 * leaves. Hold carries an object to a cell without dropping it, so that outlines, leaning
 * neighbours and tips can be read before Release. RunSeconds then lets movements and merges
 * finish. The board keeps an object at its old cell until the drop, which is why an interrupted
 * drag can put it back. Creatures and floating objects stand on no cell: a drop puts the first to
 * work and reports the second. At the end one drag is interrupted in many ways, and the next drag
 * must still work.
 */
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/life.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "map/last_tip.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/touch/click_object_mgr.h"
#include "map/touch/click_to_collect_tip.h"
#include "map/touch/hand.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Dragging = Hand;

/// Returns "id@x,y" for each object that a report removes.
std::vector<std::string> Leaving(const GameProto::Update_object_event& report) {
    std::vector<std::string> all;
    for (const auto& e : report.remove_coord())
        all.push_back(Format("{0}@{1},{2}", e.id(), e.coord().x(), e.coord().y()));
    return all;
}
// Gives the same format for the objects that a report adds. The order is that of the report, and
// the tests compare it exactly.
std::vector<std::string> Arriving(const GameProto::Update_object_event& report) {
    std::vector<std::string> all;
    for (const auto& e : report.add_object()) {
        all.push_back(Format("{0}@{1},{2}", e.object().id(), e.coord().x(), e.coord().y()));
    }
    return all;
}

/// Returns a map on which a store can be dragged one cell to the right, but the store that it pushes away finds no
/// room.
TestMap TwoStoresAndNoRoom() {
    // The dragged store takes the columns 1 and 2, which leaves the columns 0 and 3. Each is one
    // cell wide, too narrow for the other store.
    return TestMap::Lawn(4, 2).With({0, 0}, Hand::kStore).With({2, 0}, 30301);
}

TEST_F(Dragging, AnObjectFollowsTheFingerAndIsReportedOnce) {
    Play(TestMap::Lawn(6, 6).With({1, 1}, kPlant).With({4, 4}, kPlant));
    MapObject& plant = *At(1, 1);
    const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
    const int order = plant.entitySprite->SortingOrder();
    const MapObject* described = nullptr;
    ClickObjectMgr::Event_ClickObject.Add([&](Vec3, MapObject* each) { described = each; });
    Hold({1, 1}, {3, 1});
    EXPECT_FALSE(described) << "the panel describes selected objects, not dragged ones";
    EXPECT_GT(plant.entitySprite->SortingOrder(), order) << "in front of the objects that stand on the board";
    // The lift is applied to the child node's local position. The object itself stays exactly at
    // the position of the cell, as the next check requires.
    EXPECT_GT(plant.entityNode->LocalPosition().y, plant.entityNodeInitPos.y + 0.3f);
    EXPECT_EQ(plant.Object().Position().XY(), MapMgr::GetWorldPosByPoint(3, 1).XY());
    EXPECT_EQ(CountOutlines(ObjectOutlines::mapObjectOutLine, DragOutline::CAN_MOVE_CAN_MERGE), 2);
    EXPECT_EQ(At(1, 1), &plant) << "until the drop";
    Release();
    RunSeconds(0.5);
    EXPECT_EQ(At(3, 1), &plant);
    EXPECT_EQ(At(1, 1), nullptr);
    EXPECT_EQ(CameraGestureMgr::Instance()->CameraPosition(), camera);
    const auto reports = TakeReports();
    // A move is one report that both removes the object from its old cell and adds it at the new
    // one.
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].type(), GameProto::OBJECT_ACT_TYPE_MOVE);
    EXPECT_THAT(Leaving(reports[0]), ElementsAre("20101@1,1"));
    EXPECT_THAT(Arriving(reports[0]), ElementsAre("20101@3,1"));

    Hold({3, 1}, {3, 3});
    Simulated::Wheel(fingertip, 0.1f);
    RunSeconds(0.35);  // until the pinch by the wheel has ended
    // Goes back to the cell where this drag began, so the drop changes nothing and must not be
    // reported.
    MoveTo(OnScreen(Point(3, 1)));
    Release();
    RunSeconds(0.5);
    EXPECT_THAT(TakeReports(), IsEmpty()) << "back where it was: zooming does not end the drag";
    EXPECT_THAT(ObjectOutlines::mapObjectOutLine, IsEmpty());
    ExpectAllAtRest();
}

TEST_F(Dragging, OnlyTheGroupAtTheCurrentCellShowsTheMergePreview) {
    Play(TestMap::Lawn(6, 6)
             .With({0, 0}, kPlant)
             .With({1, 2}, kPlant)
             .With({1, 3}, kPlant)
             .With({4, 3}, kPlant)
             .With({4, 4}, kPlant));
    const auto waits = [](int x, int y) { return At(x, y)->CurrentStatusName() == StatusName::MergeAnimationStatus; };
    // At (2, 2) the object touches the left pair through (1, 2). Two equal neighbours and the held
    // object make the three that a merge needs.
    Hold({0, 0}, {2, 2});
    // Hold the object over one group, over another of the same size, and over the first again.
    for (const Point cell : {Point(2, 3), Point(3, 3), Point(2, 3)}) {
        MoveTo(OnScreen(cell));
        // The cell (2, 3) borders on the left pair and (3, 3) on the right one. Both pairs have
        // two plants, so a change of group can't be recognized by its size: the old pair must stop
        // its animation although the count stays the same.
        const bool isLeft = cell.x == 2;
        EXPECT_THAT((std::array{waits(1, 2), waits(1, 3), waits(4, 3), waits(4, 4)}),
                    ElementsAre(isLeft, isLeft, !isLeft, !isLeft));
    }
    // No plant is next to (2, 0), so the drop merges nothing and all of them have to come to rest.
    MoveTo(OnScreen(Point(2, 0)));
    Release();
    RunSeconds(1);
    ExpectAllAtRest();
}

TEST_F(Dragging, NeighboursLeanTowardsTheObjectAndMergeAtTheDrop) {
    Play(TestMap::Lawn(6, 6).With({0, 0}, kPlant).With({3, 3}, kPlant).With({4, 3}, kPlant));
    Hold({0, 0}, {2, 3});
    // (4, 3) does not touch (2, 3). It joins through the plant at (3, 3), so the preview follows
    // the chain of equal objects and not just the direct neighbours.
    EXPECT_EQ(At(4, 3)->CurrentStatusName(), StatusName::MergeAnimationStatus);
    MoveTo(OnScreen(Point(0, 3)));
    EXPECT_EQ(At(4, 3)->CurrentStatusName(), StatusName::Idle);
    // This time the object is dropped on one of its equals. The result appears in that cell and
    // none of the three plants is left.
    MoveTo(OnScreen(Point(3, 3)));
    Release();
    RunSeconds(2.5);
    EXPECT_EQ(IdAt(3, 3), kBush);
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kPlant), 0);
    ExpectAllAtRest();
}

TEST_F(Dragging, AnObjectDroppedOnAnEqualOneOnDeadLandMerges) {
    constexpr int kLight = 1, kDarkest = 99;
    for (const GameState state : {GameState::MainSceneMode, GameState::LevelModel}) {
        for (const int level : {kLight, kDarkest}) {
            TestMap map = TestMap::Lawn(6, 6).With({0, 0}, kPlant);
            for (const Point cell : {Point(3, 3), Point(4, 3)}) {
                map.With(cell, kPlant).At(cell).purificationLevel = level;
            }
            // Set before the map is played, because the drop is made on an occupied cell and needs
            // merging by overlap.
            MergeMgr::SetIsOverlappingMerge(true);
            Play(map, state);
            Hold({0, 0}, {3, 3});
            // Dead land normally refuses an object and shows this outline, as in the test of the
            // sealed land below. Here the merge makes the cell acceptable, whatever its level, and
            // afterwards both cells are cured.
            EXPECT_EQ(CountOutlines(ObjectOutlines::mapGridOutLine, DragOutline::NO_PLACE), 0);
            Release();
            RunSeconds(2.5);
            EXPECT_EQ(IdAt(3, 3), kBush);
            EXPECT_TRUE(Cell(3, 3).IsCured() && Cell(4, 3).IsCured());
            ExpectAllAtRest();
        }
    }
}

TEST_F(Dragging, ObjectsInTheWayLeanAsideAndMoveAtTheDrop) {
    Play(TestMap::Lawn(6, 6).With({0, 0}, kStore).With({4, 3}, kPlant));
    MapObject& plant = *At(4, 3);
    Hold({0, 0}, {3, 3});
    // While the store is only held, the plant leans half a cell to the left, towards the place it
    // will move to. The cell (2, 3) is next to the store's left edge and free.
    EXPECT_NEAR(plant.Object().Position().x, MapMgr::GetWorldPosByPoint(4, 3).x - 0.5f, 0.01f);
    Release();
    RunSeconds(0.5);
    const auto reports = TakeReports();
    ASSERT_EQ(reports.size(), 1u);
    // The object pushed aside comes before the dragged one, both where they leave and where they
    // arrive.
    EXPECT_THAT(Leaving(reports[0]), ElementsAre("20101@4,3", "30201@0,0"));
    EXPECT_THAT(Arriving(reports[0]), ElementsAre("20101@2,3", "30201@3,3"));
    ExpectAllAtRest();
}

TEST_F(Dragging, ADisplacedObjectWithoutRoomGoesIntoABallUpToTheLimit) {
    // A store in a ball lowers the gold limit, which must not become negative.
    PlayerModel::Data().SetGoldCeiling(100'000);
    Play(TwoStoresAndNoRoom());
    // This is a reference to the list itself: the balls added below lengthen it, and removing one
    // changes the count that the next drop looks at.
    auto& balls = TrophyBallMgr::BaseCampTrophyBallList();
    while (balls.size() < 26) TrophyBallMgr::AddTrophyBallDataToBasecamp(kPlant);
    // With 26 balls the whole drop is refused. The dragged store returns as well, because it can't
    // take its cells while the other one has nowhere to go.
    Drag({0, 0}, {1, 0});
    EXPECT_EQ(Toast(), L10NMgr::GetText(22900028));
    EXPECT_EQ(IdAt(0, 0), kStore);
    EXPECT_THAT(TakeReports(), IsEmpty());
    ExpectAllAtRest();

    balls.pop_back();  // at the limit of 25 balls, one more is still allowed
    Drag({0, 0}, {1, 0});
    const auto reports = TakeReports();
    ASSERT_EQ(reports.size(), 1u);
    // Both stores leave the ground, but only the dragged one arrives on it. The other is listed as
    // the content of a new floating ball instead.
    EXPECT_THAT(Leaving(reports[0]), ElementsAre("30301@2,0", "30201@0,0"));
    EXPECT_THAT(Arriving(reports[0]), ElementsAre("30201@1,0"));
    ASSERT_EQ(reports[0].add_floating_size(), 1);
    EXPECT_EQ(reports[0].add_floating(0).include_objects(0).id(), 30301u);
    EXPECT_EQ(Toast(), L10NMgr::GetText(22900011)) << "the player is told why it has left the ground";
    EXPECT_EQ(At(3, 0), nullptr);
    EXPECT_THAT(*MapMgr::GetMapObjectEntityListByID(30301), IsEmpty()) << "only its picture is left, in the ball";
    ExpectAllAtRest();
}

TEST_F(Dragging, TheIslandNeverPutsObjectsIntoBalls) {
    Play(TwoStoresAndNoRoom(), GameState::MountainsSeas);
    // Ends a move directly, without a finger, before the same is tried as a drag. Both ways must
    // leave the two stores where they are.
    At(0, 0)->MoveEnd(Cell(1, 0));
    Drag({0, 0}, {1, 0});
    EXPECT_EQ(Toast(), L10NMgr::GetText(33300013));
    EXPECT_EQ(IdAt(0, 0), kStore);
    EXPECT_EQ(IdAt(2, 0), 30301);
    EXPECT_THAT(TrophyBallMgr::allTrophyBallList(), IsEmpty());
}

TEST_F(Dragging, AnObjectSlidesAlongSealedLandAndLeavesDeadLand) {
    Play(TestMap{".....", "....1", "SSSSS", "SSSSS"}.With({0, 0}, kPlant).With({2, 0}, kRock));
    MapObject& plant = *At(0, 0);
    // More balls than the limit allows, so a ball is no way out and the drop has to find a cell on
    // the ground.
    for (int i = 0; i < 26; ++i) TrophyBallMgr::AddTrophyBallDataToBasecamp(kPlant);
    Hold({0, 0}, {0, 1});
    // The finger runs along y = 3, which is sealed like y = 2. The object stays in the nearest
    // open row y = 1 and follows only in x, up to the dead cell (4, 1).
    for (int x = 0; x <= 4; ++x) MoveTo(OnScreen(Point(x, 3)));
    RunSeconds(0.35);
    EXPECT_EQ(plant.Object().Position().XY(), MapMgr::GetWorldPosByPoint(4, 1).XY());
    EXPECT_EQ(CountOutlines(ObjectOutlines::mapGridOutLine, DragOutline::NO_PLACE), 1);
    Release();
    RunSeconds(0.5);
    // It can't stay on the dead cell and moves to the free cell beside it.
    EXPECT_EQ(At(3, 1), &plant);

    Drag({3, 1}, {2, 0});
    EXPECT_EQ(IdAt(2, 0), kRock) << "what can't be dragged isn't pushed";
    // The limit of 1.5 admits direct neighbours at distance 1 and diagonal ones at about 1.41, but
    // no cell that is two steps away.
    EXPECT_LT(Distance(Vec2(plant.StaticPos()), Vec2{2, 0}), 1.5f);
    ExpectAllAtRest();
}

TEST_F(Dragging, ADragFromAFixedObjectOrFromDeadLandMovesTheMap) {
    Play(TestMap{"....", ".1..", "....", "...."}.With({1, 1}, kPlant).With({3, 3}, kRock));
    const Vec3 camera = CameraGestureMgr::Instance()->CameraPosition();
    // A rock can't be picked up, so the same gesture scrolls the map: the camera has to move and
    // the rock has to stay.
    Drag({3, 3}, {3, 1});
    EXPECT_EQ(IdAt(3, 3), kRock);
    const Vec3 second = CameraGestureMgr::Instance()->CameraPosition();
    EXPECT_NE(second, camera);
    EXPECT_THAT(ObjectOutlines::mapObjectOutLine, IsEmpty()) << "nothing is selected";
    Drag({1, 1}, {3, 1});
    EXPECT_EQ(IdAt(1, 1), kPlant);
    EXPECT_NE(CameraGestureMgr::Instance()->CameraPosition(), second);

    Play(TestMap::Lawn(6, 6).With({1, 1}, kPlant).With({3, 3}, kPlant).With({4, 3}, kPlant));
    const Vec3 third = CameraGestureMgr::Instance()->CameraPosition();
    Hold({1, 1}, {2, 3});
    Release();
    // Starts at once, with no time run after the drop. The plants are still merging, so the press
    // finds nothing to pick up and scrolls the map.
    Drag({2, 3}, {2, 1});
    EXPECT_NE(CameraGestureMgr::Instance()->CameraPosition(), third) << "the merge's result can't be selected yet";
}

TEST_F(Dragging, TheCameraScrollsAtTheEdgeAndTheObjectStaysUnderTheFinger) {
    Play(TestMap::Lawn(30, 30).With({15, 15}, kPlant));
    MapObject& plant = *At(15, 15);
    Press(OnScreen(Point(15, 15)));
    MoveTo({GameWindow::Size().x - 30, GameWindow::Size().y / 2});
    // Measures twice to show that the scrolling goes on at a steady speed while the finger rests
    // near the edge: about 5.5 in half a second, so 11 per second.
    for (int part = 0; part < 2; ++part) {
        const float before = CameraGestureMgr::Instance()->CameraPosition().x;
        RunSeconds(0.5);
        EXPECT_NEAR(CameraGestureMgr::Instance()->CameraPosition().x - before, 5.5f, 1);
    }
    // The camera has moved, so the finger's place on the map must be computed from the final view,
    // before the release. It is far from the cell where the drag began.
    const Vec3 finger = CameraGestureMgr::Instance()->gameCamera->ScreenToWorld(fingertip);
    Release();
    EXPECT_EQ(plant.StaticPos(), MapMgr::GetPointByWorldPos(finger));

    Play(TestMap::Lawn(6, 6).With({3, 3}, kPlant));
    Press(OnScreen(Point(3, 3)));
    MoveTo({GameWindow::Size().x - 30, GameWindow::Size().y / 2});
    // On the small map three seconds of scrolling would leave the board far behind. The view must
    // stop while the held object is still visible.
    RunSeconds(3);
    EXPECT_TRUE(CameraGestureMgr::Instance()->gameCamera->View().Contains(At(3, 3)->Object().Position().XY()))
        << "the view does not go on without the object";
    Release();
}

TEST_F(Dragging, TheViewShowsWhatIsDroppedBehindAWindow) {
    Play(TestMap::Lawn(10, 10).With({5, 5}, kPlant));
    const CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    const Vec3 drop = MapMgr::GetWorldPosByPointCenter({5, 2});
    const float before = Distance(camera.CameraPosition().XY(), drop.XY());
    Hold({5, 5}, {5, 2});
    // The window opens in the middle of the drag and the finger is released afterwards, so the
    // player could miss where the object lands.
    UIMgr::ShowUI("ConfirmUI");
    RunSeconds(0.5);
    Release();
    RunSeconds(0.5);
    EXPECT_EQ(IdAt(5, 2), kPlant);
    // The view covers half of the way to the drop: the remaining distance is half of the one
    // before the drag.
    EXPECT_NEAR(Distance(camera.CameraPosition().XY(), drop.XY()), before / 2, 0.2f);

    UIMgr::HideUI("ConfirmUI");
    // x = -1 is outside the map, so the object goes back and there is no drop that the view would
    // have to show.
    Hold({5, 2}, {-1, 2});
    UIMgr::ShowUI("ConfirmUI");
    RunSeconds(0.5);
    const Vec3 view = camera.CameraPosition();
    Release();
    RunSeconds(0.5);
    EXPECT_EQ(camera.CameraPosition(), view) << "the object has returned from the sky";
}

TEST_F(Dragging, AnObjectIsDroppedOnACellThatDiesBelowIt) {
    Play(TestMap::Lawn(5, 5).With({0, 0}, kPlant), GameState::LevelModel);
    Hold({0, 0}, {3, 3});
    // The object is held over (3, 3), so the change of (2, 2) does not concern it. The board still
    // lists it at (0, 0), where its state is read.
    DragObjectMgr::Instance()->BecomesDeathTrapCauseDragEnd(Cell(2, 2));
    EXPECT_TRUE(At(0, 0)->IsDraged());
    // This is the cell below the object: the drag ends here with a drop. The movement and the
    // release that follow have nothing left to carry, so it stays at (3, 3).
    DragObjectMgr::Instance()->BecomesDeathTrapCauseDragEnd(Cell(3, 3));
    MoveTo(OnScreen(Point(1, 3)));
    Release();
    RunSeconds(0.5);
    EXPECT_EQ(IdAt(3, 3), kPlant);
    ExpectAllAtRest();
}

TEST_F(Dragging, TheAnniversaryMapKeepsTheKeysCellFree) {
    NextSeal::SeallockId = 100;
    NextSeal::IsSeallockEffective = true;
    Play(TestMap::Lawn(8, 10).With({2, 5}, kStore).With({6, 5}, kPlant), GameState::AnniversaryScene);
    // Set again after Play, so that the value holds whatever loading the map did to it.
    NextSeal::IsSeallockEffective = true;
    Hold({6, 5}, {4, 7});
    EXPECT_EQ(CountOutlines(ObjectOutlines::mapGridOutLine, DragOutline::NO_PLACE), 1);
    Release();
    RunSeconds(0.5);
    // From (3, 6) the store would reach (4, 7) with its far corner, so an object that covers the
    // cell only partly is kept away too.
    Drag({2, 5}, {3, 6});
    EXPECT_NE(IdAt(4, 7), kPlant);
    EXPECT_NE(IdAt(4, 7), kStore);
}

TEST_F(Dragging, ACreatureDoesTheWorkThatTheDragAnnounced) {
    Play(TestMap::Lawn(6, 6).With({4, 1}, kTree).With({1, 4}, kRock));
    MapObject& creature = MapMgr::AddMapObjectOnPosition(Point(2, 2), 50102);
    Run(2);
    // The finger has to hit the creature's body, which is above its position, hence the half unit
    // upwards.
    Press(OnScreen(creature.Object().Position() + Vec3{0, 0.5f, 0}));
    for (const Point cell : {Point(1, 4), Point(4, 1)}) {
        // The rock is visited first and the tree second. One outline and one tip each time show
        // that those of the previous cell are removed, and the text differs with the kind of work.
        MoveTo(OnScreen(cell));
        EXPECT_EQ(CountOutlines(ObjectOutlines::mapGridOutLine, DragOutline::TIP), 1);
        ASSERT_EQ(ObjectOutlines::DragMapObjectTip.size(), 1u);
        EXPECT_EQ(ObjectOutlines::DragMapObjectTip[0]->tipText->Text(),
                  L10NMgr::GetText(cell.x == 1 ? 23300010 : 23300012));
    }
    Release();
    // The creature gets the work of the last cell, the tree, and not that of the rock it passed.
    EXPECT_EQ(creature.TargetObject(), At(4, 1));
    EXPECT_THAT(ObjectOutlines::DragMapObjectTip, IsEmpty());
    EXPECT_THAT(TakeReports(), IsEmpty()) << "creatures are not reported as floating objects";

    constexpr int kFloater = 70056;
    MapObject& floater = MapMgr::AddMapObjectOnPosition(Point(2, 2), kFloater);
    floater.DragEnd(floater.Object().Position());
    const auto reports = TakeReports();
    ASSERT_EQ(reports.size(), 1u);
    // The move of a floating object is reported as a removal by its own id and an addition, both
    // in the same report.
    EXPECT_THAT(reports[0].remove_sky(), ElementsAre(floater.SkyOnlyId()));
    ASSERT_EQ(reports[0].add_sky_size(), 1);
    EXPECT_EQ(reports[0].add_sky(0).object().id(), unsigned{kFloater}) << "it is still there after a restart";

    Play(TestMap::Lawn(6, 6), GameState::LevelModel);
    MapObject& guest = MapMgr::AddMapObjectOnPosition(Point(2, 2), 50102);
    Run(2);
    Press(OnScreen(guest.Object().Position() + Vec3{0, 0.5f, 0}));
    MoveTo(OnScreen(Point(4, 1)));
    Release();
    // In a chapter the creature can still be carried: it started at x = 2 and ends near x = 4.
    EXPECT_GT(guest.Object().Position().x, 3);
    MapMgr::AddMapObjectOnPosition(Point(2, 2), kFloater).DragEnd(Vec3());
    EXPECT_THAT(TakeReports(), IsEmpty()) << "floating objects in a chapter are not reported";
}

TEST_F(Dragging, AFocusLossPutsNoCreatureToWorkButReportsAFloatingObject) {
    constexpr int kCreature = 50102, kFloater = 70056;
    for (const int id : {kCreature, kFloater}) {
        Play(TestMap::Lawn(6, 6).With({4, 1}, kTree));
        const MapObject& held = MapMgr::AddMapObjectOnPosition(Point(2, 2), id);
        Run(2);
        Press(OnScreen(held.Object().Position() + Vec3{0, 0.5f, 0}));
        MoveTo(OnScreen(Point(4, 1)));
        EXPECT_EQ(held.CurrentStatusName(), StatusName::Drag);
        Life::AppFocused(false);
        // The drag has already ended with the loss of focus. The late release must not put the
        // creature to work, and the floating object must be reported once, not twice.
        Release();
        EXPECT_EQ(held.TargetObject(), nullptr);
        EXPECT_NE(held.CurrentStatusName(), StatusName::Drag);
        EXPECT_EQ(TakeReports().size(), id == kFloater ? 1u : 0u);
    }
}

TEST_F(Dragging, ATiredCreatureRefusesWork) {
    Play(TestMap::Lawn(6, 6).With({4, 1}, kTree));
    MapObject& creature = MapMgr::AddMapObjectOnPosition(Point(2, 2), 50102);
    // An emptied tree refuses the work before the creature's strength matters. CollectInit below
    // fills it again, so the next refusals come from the creature.
    At(4, 1)->CollectTimeClear();
    creature.DragEnd(MapMgr::GetWorldPosByPointCenter({4, 1}));
    EXPECT_EQ(LastTip(), L10NMgr::GetText(22900014)) << "nothing to harvest";
    At(4, 1)->CollectInit();
    // With 0 points the creature refuses. With 1 it still accepts the work, but the same tip
    // appears already.
    for (const int points : {0, 1}) {
        creature.SetCurrentAP(points);
        creature.DragEnd(MapMgr::GetWorldPosByPointCenter({4, 1}));
        EXPECT_EQ(LastTip(), L10NMgr::GetText(22900012)) << "it needs a rest";
        EXPECT_EQ(creature.TargetObject(), points > 0 ? At(4, 1) : nullptr);
    }
}

TEST_F(Dragging, ACreatureStaysHeldWhileItsEqualsWaitForTheMerge) {
    constexpr int kSpirit = 55002;
    Play(TestMap::Lawn(6, 6), GameState::LevelModel);
    const Vec3 meeting = MapMgr::GetWorldPosByPoint(4, 2), body{0, 0.5f, 0};
    MapObject& held = MapMgr::AddMapObjectOnPosition(Point(1, 3), kSpirit);
    for (const float x : {-0.4f, 0.4f}) {
        MapObject& other = MapMgr::AddMapObjectOnPosition(meeting, kSpirit);
        // creatures that appear in the same frame first move apart: wait for this before setting the position
        RunSeconds(0.4);
        other.Object().SetPosition(meeting + Vec3{x, 0, 0});
    }
    Press(OnScreen(held.Object().Position() + body));
    MoveTo(fingertip + Vec2{24, 0});
    MoveTo(OnScreen(meeting + body));
    // The list includes the held creature itself: two waiting ones and this one make three.
    ASSERT_EQ(held.DeleteList().size(), 3u);
    // However long the finger holds on, the merge waits for the release. Only then do the three
    // become one creature with the next higher id.
    RunSeconds(6);
    EXPECT_EQ(held.CurrentStatusName(), StatusName::Drag);
    Release();
    RunSeconds(1);
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kSpirit + 1), 1);
}

TEST_F(Dragging, OnlyCreaturesCanBeDraggedInARaidAndNoneInBattle) {
    Play(TestMap::Lawn(6, 6).With({1, 1}, kPlant).With({1, 4}, 10105));
    MapObject& creature = MapMgr::AddMapObjectOnPosition(Point(4, 4), 50102);
    // The mode is switched after the board was built, so the same objects are now subject to the
    // rules of a raid.
    GlobalVariable::SetGameState(GameState::PlunderMode);
    Run(2);
    Tap(Point(1, 4));
    RunSeconds(1);
    EXPECT_EQ(IdAt(1, 4), 10105) << "a tap takes nothing";

    // Tries a drag from the given place and tells whether an object was picked up. The flag is
    // read while the finger is still down, because the release ends the drag.
    const auto carries = [&](PlunderInProgressUIState period, Vec3 place) {
        PlunderInProgressModel::PlunderProgressState = period;
        Press(OnScreen(place));
        MoveTo(fingertip + Vec2{60, 0});
        const bool isCarried = DragObjectMgr::Instance()->startResponse;
        Release();
        RunSeconds(1);
        return isCarried;
    };
    using enum PlunderInProgressUIState;
    const Vec3 body{0, 0.5f, 0};
    EXPECT_TRUE(carries(ObservationPeriod, creature.Object().Position() + body));
    const Vec3 view = CameraGestureMgr::Instance()->CameraPosition();
    // Plants stay on the ground in a raid even during observation. In battle the creature, which
    // could be carried before, is refused as well.
    EXPECT_FALSE(carries(ObservationPeriod, MapMgr::GetWorldPosByPointCenter({1, 1})));
    EXPECT_NE(CameraGestureMgr::Instance()->CameraPosition(), view) << "the map moves instead";
    EXPECT_FALSE(carries(BattlePeriod, creature.Object().Position() + body));
    EXPECT_EQ(IdAt(1, 1), kPlant);
}

/// Something that happens while a plant is held over a cell where it would merge and push a flower aside.
struct Interruption {
    // Becomes part of the test's name, so it must be unique and consist of letters, digits and
    // underscores.
    const char* name;
    // A plain function pointer: the lambdas in the table can't capture anything and reach the
    // board through static members.
    void (*happen)();
    // 1 where the interruption still lets the three plants merge, 0 where the held plant goes back
    // or one of the three is missing.
    int bushesAfterwards;
};
class Interrupted : public Hand, public testing::WithParamInterface<Interruption> {};

TEST_P(Interrupted, TheDragEndsAndTheNextOneWorks) {
    const auto garden = [] {
        TestMap map = TestMap::Lawn(6, 6);
        return map.With({0, 0}, kPlant)
            .With({3, 3}, kPlant)
            .With({4, 3}, kPlant)
            .With({2, 3}, kFlower)
            .With({5, 1}, kTree);
    };
    Play(garden());
    // Over (2, 3) the plant touches (3, 3) and through it (4, 3), so a drop would merge all three
    // and move the flower out of the way.
    Hold({0, 0}, {2, 3});
    GetParam().happen();
    Run(2);
    MoveTo(fingertip + Vec2{4, 0});
    Release();
    // Lifts the second finger too, which some of the interruptions put down. A finger left on the
    // screen would disturb the next drag.
    Release(1);
    if (UIMgr::IsOpen("ConfirmUI")) UIMgr::HideUI("ConfirmUI");
    RunSeconds(2.5);
    // A cleared board has no cells, so the garden is built again. Its three plants are then
    // unmerged, which agrees with the expected 0 bushes.
    if (MapMgr::MapGrids().Width() == 0) Play(garden());
    EXPECT_EQ(MapMgr::GetMapObjectEntityCountByID(kBush), GetParam().bushesAfterwards);
    EXPECT_THAT(ObjectOutlines::mapObjectOutLine, IsEmpty());
    ExpectAllAtRest();

    LookAt(MapMgr::GetWorldPosByPoint(3, 3));
    // The actual proof that no state is left over: an ordinary drag of the tree must succeed. Each
    // map loaded by an interruption therefore needs a tree at (5, 1).
    Drag({5, 1}, {3, 0});
    EXPECT_EQ(IdAt(3, 0), kTree);
}

// Most rows end the drag like a drop, so a bush grows. Removing the held plant or a partner leaves
// two plants, too few to merge, while the flower is no part of the merge and its removal changes
// nothing.
const Interruption kInterruptions[] = {
    {"SecondFinger", [] { Hand::Press(Hand::OnScreen(Point(5, 1)), 1); }, 1},
    {"SecondFingerOnAWindow", [] { UIMgr::ShowUI("ConfirmUI"), Hand::RunSeconds(0.5), Hand::Press({600, 400}, 1); }, 1},
    {"WindowOpens", [] { UIMgr::ShowUI("ConfirmUI"); }, 1},
    {"MouseWheel", [] { Simulated::Wheel(Hand::fingertip, 0.1f); }, 1},
    {"Pause", [] { Life::AppPaused(true), Hand::Release(), Life::AppPaused(false); }, 1},
    {"AnotherWindowTakesTheFocus",
     [] {
         // Unlike the pause above, which drops the plant where it is, losing the focus sends it
         // back. This is checked at once, because the later steps of the test no longer tell the
         // two apart by position.
         Life::AppFocused(false);
         Hand::Release();
         EXPECT_EQ(Hand::IdAt(0, 0), Hand::kPlant) << "it is back in its place";
     },
     0},
    {"ItsLifeEnds", [] { MapMgr::RemoveMapObjectEntity(0, 0); }, 0},
    {"APartnerGoes", [] { MapMgr::RemoveMapObjectEntity(4, 3); }, 0},
    {"ThePushedOneGoes", [] { MapMgr::RemoveMapObjectEntity(2, 3); }, 1},
    {"BoardIsCleared", [] { MapMgr::ClearAllMapData(); }, 0},
    {"AnotherMapLoads", [] { Hand::Load(TestMap::Lawn(6, 6).With({5, 1}, Hand::kTree).With({0, 0}, Hand::kPlant)); },
     0},
};
// The second argument of the generator's result is the row's name, so a failure reads like
// Dragging/Interrupted.TheDragEndsAndTheNextOneWorks/Pause instead of ending in a number.
INSTANTIATE_TEST_SUITE_P(Dragging, Interrupted, testing::ValuesIn(kInterruptions),
                         [](const auto& each) { return each.param.name; });

}  // namespace
