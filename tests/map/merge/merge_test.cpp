/*
 * Plays merges on small drawn boards and checks both the client's map and the messages meant for
 * the server. The usual path is to draw a board, drop an object or call Merge on a list, let the
 * clock run until the animation is over, and then read the result. Reported hands the messages to
 * the server's code, and at home and on the anniversary map it also compares the two maps. For
 * that comparison to hold, changes made directly by a test need a new AgreeWithServer or must
 * leave the map as it was. Creatures stand on no cell, so their tests pass the group to Merge or
 * rely on distance.
 */
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "engine/audio/sound_source.h"
#include "engine/text/label.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "game/alliance_task.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/merge/merge_scene.h"
#include "map/objects/producers/batterball_mgr.h"
#include "protocol/messages.h"
#include "ui/notices/merge_tip.h"
#include "ui/windows/common_object_mgr.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

using Merging = MergeScene;

// The flower dropped on x = 2 would form a group of three with x = 1 and x = 0, but x = 1 is
// waiting, so the drop is a plain move. The waiting object at x = 4 likewise can't give up its
// cell. Once x = 1 is released, dropping the moved flower on it merges the three.
TEST_F(Merging, ObjectsWaitingForAReplyNeitherMoveNorMerge) {
    Start({"aa.ab", "....."});
    At(1, 0)->SetAwaitsAnswer(true);
    At(4, 0)->SetAwaitsAnswer(true);
    DropAndWait({3, 0}, {2, 0});
    EXPECT_EQ(Count(kFlower), 3) << "an object that waits for a reply must not merge";
    EXPECT_FALSE(At(0, 0)->MayTake(Cell(4, 0)));
    At(1, 0)->SetAwaitsAnswer(false);
    DropAndWait({2, 0}, {1, 0});
    EXPECT_EQ(Count(kFlower), 0);
}

// The clock is stopped twice: at 0.4 seconds the three flowers still exist but can no longer be
// touched, and at 0.9 seconds they have been replaced. Code that runs in between has to expect
// objects that are already bound to a merge.
TEST_F(Merging, ThreeObjectsGatherAndBecomeOne) {
    Start({"a..aa", "....."});
    const auto exp = PlayerModel::Data().CurrentExp();
    Drop({0, 0}, {2, 0});
    RunSeconds(0.4);
    EXPECT_EQ(Count(kFlower), 3);
    EXPECT_FALSE(At(4, 0)->IsCanBeSelected());
    const auto sounds = CountPlayingSounds();
    RunSeconds(0.5);

    EXPECT_GT(CountPlayingSounds(), sounds);
    EXPECT_EQ(IdAt(2, 0), kFlower2);
    EXPECT_EQ(Count(kFlower), 0);
    EXPECT_EQ(PlayerModel::Data().CurrentExp(), exp + 1);
    const auto reports = Reported();
    ASSERT_THAT(reports, SizeIs(1));
    EXPECT_EQ(reports[0].type(), GameProto::OBJECT_ACT_TYPE_MERGE);
    // The dragged flower counts among the removed ones, so three coordinates go and one object
    // comes.
    EXPECT_EQ(reports[0].remove_coord_size(), 3);
    EXPECT_EQ(reports[0].add_object_size(), 1);
    ExpectAllAtRest();
}

// Seven flowers take part: the dragged one and those at x = 3 to 8, two of them on dead land. They
// make two of the next level and leave one over. The coins on the target cell belong to no group
// and have to find another cell.
TEST_F(Merging, LeftoversReturnToTheBoardAndDeadLandIsCured) {
    Start({"a.oaAAaaa", "........."});
    int deadCells = 0;
    At(0, 0)->Event_PureTerrainByMerge.Add([&](int count) { deadCells = count; });
    DropAndWait({0, 0}, {2, 0});

    EXPECT_EQ(Count(kFlower2), 2);
    EXPECT_EQ(Count(kFlower), 1);
    EXPECT_EQ(Count(kCoins), 1) << "pushed aside";
    EXPECT_EQ(IdAt(2, 0), kFlower2);
    EXPECT_EQ(deadCells, 2);
    EXPECT_TRUE(Cell(4, 0).IsCured() && Cell(5, 0).IsCured());
    EXPECT_THAT(Reported(), SizeIs(1));
    ExpectAllAtRest();

    // The smallest group, in which two of the three members lie on dead land. Only the dragged
    // flower is on cured land, and that is enough.
    Start({"a.AA.", "....."});
    DropAndWait({0, 0}, {2, 0});
    EXPECT_EQ(IdAt(2, 0), kFlower2);
    EXPECT_THAT(Reported(), SizeIs(1));
}

// Ten flowers merge at once, two of them on dead land. The first task counts this as two merges of
// five, while the second counts one merge, however many dead cells were in it.
TEST_F(Merging, TasksCountMergesOfFiveAndMergesOnDeadLand) {
    constexpr int kFives = 1509, kOnDeadLand = 2502;
    TaskModel::BindEvent();
    for (const int id : {kFives, kOnDeadLand}) TaskModel::AllTaskDic()[id] = std::make_shared<TaskGameData>(id);
    Start({"a.aaaaAAaaa", "..........."});
    DropAndWait({0, 0}, {1, 0});
    EXPECT_EQ(TaskModel::AllTaskDic().at(kFives)->CurrentCount(), 2);
    EXPECT_EQ(TaskModel::AllTaskDic().at(kOnDeadLand)->CurrentCount(), 1);
}

// While an object is held over a cell, the group is only displaced and scaled, and nothing is
// merged yet. The flower at x = 5 leans to the left, towards the target at x = 2, and the coins
// there make way.
TEST_F(Merging, ThePreviewLeansObjectsAndCanBeCancelled) {
    Start({"a.oaaaaa"});
    At(0, 0)->DragStartChangePosition(Cell(2, 0));
    RunSeconds(0.5);
    EXPECT_NEAR(Offset(*At(5, 0)), MergeMgr::MOVE_RATE, 0.02);
    EXPECT_LT(At(5, 0)->Object().Position().x, MapMgr::GetWorldPosByPoint({5, 0}).x);
    EXPECT_NEAR(At(5, 0)->Object().LocalScale().x, MergeMgr::SCALE_RATE, 0.02);
    EXPECT_GT(Offset(*At(2, 0)), 0.2);
    const MergeTip* tip = CommonObjectMgr::MergeTipParent()->GetBelow<MergeTip>();
    ASSERT_TRUE(tip);
    // The tip counts the dragged flower together with the five at x = 3 to 7.
    EXPECT_EQ(tip->content->Text(), "6");

    At(0, 0)->DragEndChangePosition();
    RunSeconds(0.3);
    EXPECT_FALSE(CommonObjectMgr::MergeTipParent()->GetBelow<MergeTip>());
    ExpectAllAtRest();

    // Starts a second preview so that a tip exists when the map is cleared.
    At(0, 0)->DragStartChangePosition(Cell(2, 0));
    MapMgr::ClearAllMapData();  // must remove the merge tip only once, or an error is logged
}

// The first merge puts a level 2 flower on x = 2, directly above two others in its column, which
// makes a new group of three. With the option on, the result is already bound to the second merge
// after 0.8 seconds, so it can't be selected, and both merges are reported. With it off, the
// result is free at that moment.
TEST_F(Merging, ResultsMergeAgainOnlyIfTheOptionIsOn) {
    BatterballMgr::InitFromCache();
    for (const bool goesOn : {false, true}) {
        MergeMgr::SetIsContinuousMerge(goesOn);
        Start({"a..aa", "..b..", "..b.."});
        Drop({0, 0}, {2, 0});
        RunSeconds(0.8);
        EXPECT_EQ(At(2, 0)->IsCanBeSelected(), !goesOn);
        RunSeconds(0.4);
        EXPECT_EQ(IdAt(2, 0), goesOn ? kFlower3 : kFlower2);
        EXPECT_THAT(BatterballMgr::BatterballDic()[0], SizeIs(goesOn ? 1 : 0));
        EXPECT_THAT(Reported(), SizeIs(goesOn ? 2 : 1));
    }
}

// The dragged flower is still found on its old cell while the merge runs, so 0 removes the dragged
// object and 4 the farthest member. The replacement has the same id and cell, and the merge must
// not mistake it for the lost member. All three flowers then stay, the coins return, and since the
// map is as before, nothing is reported.
TEST_F(Merging, AMergeIsCancelledIfAnObjectOfItsGroupDisappears) {
    for (const int lost : {0, 4}) {
        Start({"a.oaa", "....."});
        Drop({0, 0}, {2, 0});
        RunSeconds(0.2);
        MapMgr::RemoveMapObjectEntity(*At(lost, 0));
        Put({lost, 0}, kFlower);  // may reuse the removed object
        RunSeconds(1);
        EXPECT_EQ(Count(kFlower), 3);
        EXPECT_THAT(Reported(), IsEmpty());
        ExpectAllAtRest();
    }
}

// The house covers the only square of 2x2 land cells, x = 2 to 3 in both rows, and the flower is
// dropped on one of them. The result keeps (3, 0), so no such square is left and the house must go
// into a ball.
TEST_F(Merging, ObjectsWithoutRoomGoIntoBalls) {
    Start({"a~H.aa", "~~..~~"});
    DropAndWait({0, 0}, {3, 0});
    EXPECT_EQ(IdAt(3, 0), kFlower2);
    ASSERT_THAT(TrophyBallMgr::allTrophyBallList(), SizeIs(1));
    EXPECT_EQ(TrophyBallMgr::allTrophyBallList()[0]->IncludedObjectList(), std::vector{kHouse});
    EXPECT_EQ(Reported().at(0).add_floating_size(), 1);
}

TEST_F(Merging, EggsHatchAndMergedCreaturesKeepTheirName) {
    ConstValueMgr::Response_InitializeConstValue();
    Start({"e..ee", "....."});
    DropAndWait({0, 0}, {2, 0});
    ASSERT_EQ(Count(kSpirit), 1);
    // The new creature travels in the merge message itself, as a monster.
    EXPECT_EQ(Reported().at(0).add_monster_size(), 1);

    std::vector<MapObject*> group = {MapMgr::GetMapObjectEntityByID(kSpirit)};
    // Three fresh creatures join the hatched one. Four make one of the next level and leave one
    // over.
    for (int i = 0; i < 3; ++i) group.push_back(&MapMgr::AddMapObjectOnPosition(Point(1, 1), kSpirit));
    EXPECT_GT(group[0]->CurrentAP(), group[1]->CurrentAP()) << "a hatched creature can work longer";
    group[0]->SetMonsterName("Pip");
    group[0]->Merge(group);
    // The second call comes while the first merge is still running and must change nothing: there
    // is one report below, with three creatures removed.
    group[0]->Merge(group);
    RunSeconds(1);

    const auto reports = Reported<GameProto::Update_monster_event>(CmdProto::UpdateMonster);
    ASSERT_THAT(reports, SizeIs(1));
    EXPECT_EQ(reports[0].remove_size(), 3);
    ASSERT_EQ(reports[0].add_monster_size(), 1);
    EXPECT_EQ(reports[0].add_monster(0).name(), "Pip");
    EXPECT_EQ(Count(kSpirit), 1);
    EXPECT_TRUE(group[3]->IsCanBeSelected());
    EXPECT_FALSE(MapMgr::isMergeDrage);
}

// Ten creatures make four. The two names, from places 1 and 9 of the group, go to the first two
// results, and the other results stay nameless.
TEST_F(Merging, EachNameIsPassedOnToOnlyOneCreature) {
    Start({".....", "....."});
    const auto add = [] { return &MapMgr::AddMapObjectOnPosition(Point(1, 1), kSpirit); };
    std::vector<MapObject*> group(10);
    std::ranges::generate(group, add);
    group[1]->SetMonsterName("Pip");
    group[9]->SetMonsterName("Zoe");
    group[0]->Merge(group);
    RunSeconds(1);

    std::vector<std::string> names, inLineUp;
    for (const MapObject* made : *MapMgr::GetMapObjectEntityListByID(kSpirit + 1)) {
        names.push_back(made->MonsterName());
        // The line-up keeps its own copy of the name, so it is checked apart from the object.
        inLineUp.push_back(MonsterMgr::GetMonsterLineUp(made->MonsterOnlyId())->monsterName);
    }
    EXPECT_THAT(names, ElementsAre("Pip", "Zoe", "", ""));
    inLineUp.resize(2);  // leaves out the others, which are named after their kind
    EXPECT_THAT(inLineUp, ElementsAre("Pip", "Zoe"));
    // Creates as many creatures as were merged, so that the two that had names come up again if
    // the pool hands them out.
    for (int i = 0; i < 10; ++i)
        EXPECT_EQ(add()->MonsterName(), "") << "an object from the pool must not keep its old name";
}

// Four creatures give one result, which can carry one name. Zoe is therefore spared, although she
// comes second in the group, and the two nameless ones are used up with Pip.
TEST_F(Merging, ACreatureWithANameIsLeftOverFirst) {
    Start({".....", "....."});
    std::vector<MapObject*> group(4);
    std::ranges::generate(group, [] { return &MapMgr::AddMapObjectOnPosition(Point(1, 1), kSpirit); });
    group[0]->SetMonsterName("Pip");
    group[1]->SetMonsterName("Zoe");
    group[0]->Merge(group);
    RunSeconds(1);
    EXPECT_EQ(MapMgr::GetMapObjectEntityByID(kSpirit + 1)->MonsterName(), "Pip")
        << "the name of the dragged creature has priority";
    EXPECT_EQ(MapMgr::GetMapObjectEntityByID(kSpirit)->MonsterName(), "Zoe");
}

// The count rises by one for the merge, not by one for each of the three creatures.
TEST_F(Merging, AMergeOfCreaturesCountsForTheAlliance) {
    Start({".....", "....."});
    const auto& task = BeginAllianceTask(TaskType::AnyMerge, 5);
    std::vector<MapObject*> group(3);
    std::ranges::generate(group, [] { return &MapMgr::AddMapObjectOnPosition(Point(1, 1), kSpirit); });
    group[0]->Merge(group);
    RunSeconds(1);
    EXPECT_EQ(task.CurrentCount(), 1);
}

// The limit lies between 1.19 and 1.21. At first the third creature is just too far away, which
// leaves a pair. After it moves closer, both neighbours are in reach of the held one, although
// they are 2.38 apart from each other.
TEST_F(Merging, FloatingObjectsMergeIfTheyAreNearEachOther) {
    Start({"....", "...."}, GameState::LevelModel);
    MapObject& held = MapMgr::AddMapObjectOnPosition(Vec3(0, 1, 0), kSpirit);
    MapMgr::AddMapObjectOnPosition(Vec3(1.19f, 1, 0), kSpirit);
    MapObject& third = MapMgr::AddMapObjectOnPosition(Vec3(-1.21f, 1, 0), kSpirit);
    EXPECT_FALSE(held.CheckFloatingObjCanMerge());
    third.Object().SetPosition({-1.19f, 1, 0});
    ASSERT_TRUE(held.CheckFloatingObjCanMerge());
    held.Merge();
    RunSeconds(0.6);
    EXPECT_EQ(Count(kSpirit + 1), 1);
    EXPECT_THAT(Reported(CmdProto::UpdateMonster), IsEmpty()) << "chapters report nothing";
}

TEST_F(Merging, TheRequiredItemOpensAnAreaOfTheAnniversaryMap) {
    const auto seal = TableDataMgr::GetSingleExpansionMapUnlockData(100);
    const Point place(seal->itemsPlace[0], seal->itemsPlace[1]);
    NextSeal::SeallockId = seal->id;
    StartOn(TestMap::Named("Map_ExpansionData"), GameState::AnniversaryScene);
    // Clears three cells but fills two of them again, so that the group consists of exactly the
    // two items placed here and the dragged one.
    for (int x = 1; x <= 3; ++x) {
        if (At(place.x - x, place.y)) MapMgr::RemoveMapObjectEntity(place.x - x, place.y);
    }
    for (const int x : {-1, -2}) Put(place + Point(x, 0), seal->needItems);
    MapGridList elsewhere;
    MapMgr::GetPlacableGrids(place + Point(2, -2), *At(place.x - 1, place.y)->BasicData(), nullptr, elsewhere);
    const Point from = Put(elsewhere[0]->point, seal->needItems).StaticPos();
    // Throws away what the preparations sent, so that the messages read below come from the drop.
    TakeSent();
    DropAndWait(from, place);

    const auto sent =
        TakeSent<GameProto::Anniversary_move_unlock_area_event>(CmdProto::AnniversaryCmdMoveUnlockNewArea);
    ASSERT_THAT(sent, SizeIs(1));
    EXPECT_EQ(Point(sent[0].src_coord().x(), sent[0].src_coord().y()), from);
    EXPECT_EQ(sent[0].remove_coord_size(), 3);
    EXPECT_EQ(sent[0].add_object_size(), 1);
    EXPECT_EQ(NextSeal::SeallockId, seal->id + 1) << "the next area has its turn";
}

// Four reeds make one result and leave one over. The references are taken before the drop, so the
// one that still yields an object shows that a member from the board was kept.
TEST_F(Merging, TheIslandKeepsLeftoversAndRefusesMergesWithoutRoom) {
    constexpr int kReed = 95301;
    const auto start = [&](TestMap map) {
        for (const int x : {0, 2, 3, 4}) map.With({x, 0}, kReed);
        StartOn(map, GameState::MountainsSeas);
    };
    start(TestMap({".~..."}));
    const UseRef members[] = {&At(2, 0)->Object(), &At(3, 0)->Object(), &At(4, 0)->Object()};
    DropAndWait({0, 0}, {2, 0});
    EXPECT_EQ(Count(kReed + 1), 1);
    EXPECT_EQ(Count(kReed), 1);
    EXPECT_EQ(std::ranges::count_if(members, [](const UseRef& member) { return member.Get(); }), 1);
    ExpectAllAtRest();

    // Let three small objects merge into a large one.
    const_cast<MergeEventData&>(*TableDataMgr::GetSingleMergeEventData(kReed)).targetID = kHouse;
    // The result now needs 2x2 cells. On the first map (3, 1) is sky, so no square exists and the
    // merge is refused beforehand. The second map adds that cell, which completes the square at x
    // = 2 to 3.
    const auto mayMerge = [&](TestMap map) {
        for (const int x : {0, 2, 3}) map.With({x, 0}, kReed);
        StartOn(map, GameState::MountainsSeas);
        return At(0, 0)->CheckCanMerge(Cell(2, 0));
    };
    EXPECT_FALSE(mayMerge(TestMap({".~..", "~~.~"})));
    EXPECT_TRUE(mayMerge(TestMap({".~..", "~~.."})));
}

TEST_F(Merging, TheButlerMergesFivesThatThePlayerCannotTouchMeanwhile) {
    constexpr int kHighest = 10206;
    // Twelve flowers on cured land give two groups of five, and the one on dead land is not used.
    // The four level 2 flowers are too few for a group at first, but the four results raise them
    // to eight, which would be enough if results were merged again.
    Start({"a.a.a.a.a.a.a", "A.b.b.b.b....", "a.a.a.a.a....", "............."});
    for (int x = 0; x < 5; ++x) Put({x, 3}, kHighest);
    // The objects in the last row were put down after Start had copied the map, so the copy is
    // made again.
    AgreeWithServer();
    MapMgr::CheckAutoMerge();
    RunSeconds(0.2);
    // A second check during the running merges must not start further ones or use the same flowers
    // twice.
    MapMgr::CheckAutoMerge();
    EXPECT_FALSE(At(0, 0)->IsCanBeSelected());
    EXPECT_FALSE(At(0, 0)->CheckCanMerge(Cell(1, 0)));
    RunSeconds(0.8);

    EXPECT_EQ(Count(kFlower), 3) << "two are left over, and one is on dead land";
    EXPECT_EQ(Count(kFlower2), 8) << "the results must not merge again";
    EXPECT_EQ(Count(kHighest), 5);
    EXPECT_THAT(Reported(), SizeIs(2));
    ExpectAllAtRest();
}

}  // namespace
