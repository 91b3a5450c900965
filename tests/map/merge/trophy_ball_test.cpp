/*
 * Follows trophy balls, which hold map objects until there is room for them, from their creation
 * to their opening, saving and loading. Opening one moves contents to free cells and reports which
 * were taken, and the server's code repeats this on its own copy of the map. Since balls are
 * addressed by their index, client and server need the same order. At home the server's list
 * decides which balls exist, and the device's cache adds timers and positions. Chapters keep their
 * balls on the device alone.
 */
#include "config/agreed_values.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "engine/base/log.h"
#include "engine/draw/sprite.h"
#include "features/chapters/chapter_model.h"
#include "map/board/map_index.h"
#include "map/last_tip.h"
#include "map/merge/content_icon.h"
#include "map/merge/merge_scene.h"
#include "protocol/messages.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// Gives the merge board shortcuts for making, opening and comparing. Balls made here are unknown
// to the server, so a test that reads Opened calls AgreeWithServer after making them.
class TrophyBall : public MergeScene {
protected:
    // Takes the ids by value because AddTrophyBall removes refused ones from the list it is given.
    // At least one id must be acceptable, since otherwise there is no ball to return.
    static MapObject& Ball(std::vector<int> ids) { return *TrophyBallMgr::AddTrophyBall(Point(0, 0), ids); }
    // The home map and the anniversary map send the same message under different commands. Through
    // Reported this also compares the server's map with the client's.
    std::vector<GameProto::Update_floating_event> Opened() {
        return Reported<GameProto::Update_floating_event>(MapIndex::CurrentChapterIndex == 0
                                                              ? int{CmdProto::GameSerUpdateFloating}
                                                              : int{CmdProto::AnniversaryCmdUpdateFloating});
    }
    // Sets the position to zero before writing the record as text, because an object that comes
    // out of a ball may land on another cell while the rest of its state must stay equal.
    static std::string StateOf(int id) {
        const auto record = DataConvert::ToMapObjectGameData(*Ref(MapMgr::GetMapObjectEntityByID(id)));
        record->x = record->y = 0;
        return ToJson(*record);
    }
};

TEST_F(TrophyBall, ItsKindDependsOnTheRarestContentAndFloatingObjectsAreRefused) {
    Start({"."});
    constexpr int kPower = 70101, kUnknown = 5;
    EXPECT_EQ(Ball({kFlower, 30103, kSpirit}).Id(), 72904);
    EXPECT_EQ(TrophyBallMgr::GetTrophyBallByRarity(9), 72906);
    EXPECT_EQ(TrophyBallMgr::GetTrophyBallID(std::vector<int>()), 72901);

    // Both ids are refused, one because such objects float and one because it is unknown. Each is
    // logged and taken out of the list, and with nothing left no ball is made, so the one from
    // above remains the only one.
    std::vector<int> ids = {kPower, kUnknown};
    EXPECT_FALSE(TrophyBallMgr::AddTrophyBall(Vec3(), ids));
    EXPECT_THAT(ids, IsEmpty());
    EXPECT_THAT(TakeLoggedFailures(), SizeIs(2));
    EXPECT_THAT(TrophyBallMgr::BaseCampTrophyBallList(), SizeIs(1));
}

// A count becomes that many entries, so two flowers appear twice. The gems are not put into the
// ball, and the refused object costs one log entry without spoiling the rest of the reward.
TEST_F(TrophyBall, ContainsAllObjectsOfAReward) {
    Start({"."});
    constexpr int kGems = 3, kPower = 70101;
    const auto granted = ComUtil::AddPlayerData({{kGems, 5}, {kFlower, 2}, {kPower, 1}, {kEgg, 1}});
    ASSERT_TRUE(granted.trophyBall);
    EXPECT_THAT(granted.trophyBall->IncludedObjectList(), ElementsAre(kFlower, kFlower, kEgg));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("70101"))) << "balls can't contain floating objects";

    // Without the limit, this count would ask for more than two billion entries in one list.
    const auto heap = ComUtil::AddPlayerData({{kFlower, std::numeric_limits<int>::max()}});
    EXPECT_THAT(heap.trophyBall->IncludedObjectList(), SizeIs(AgreedValues::MostOfAKindInBall))
        << "an absurd count from the server is limited";
}

// Goods sent home from another map yield no ball object, as there is no place to show one, but
// they are recorded. The ball with coins belongs to the anniversary map and is not counted at
// home, where the flower and the egg are waiting.
TEST_F(TrophyBall, WaitsAtHomeWhileThePlayerIsOnAnotherMap) {
    Start({"."}, GameState::AnniversaryScene);
    Ball({kCoins});
    std::vector<int> goods{kFlower};
    EXPECT_FALSE(TrophyBallMgr::SendHome(goods));
    EXPECT_FALSE(ComUtil::AddPlayerData({{kEgg, 1}}).trophyBall);
    EXPECT_EQ(TrophyBallMgr::BallCount(), 1);

    Start({"."});
    const auto& balls = TrophyBallMgr::allTrophyBallList();
    ASSERT_THAT(balls, SizeIs(2));
    EXPECT_THAT(balls[1]->IncludedObjectList(), ElementsAre(kEgg));
    EXPECT_TRUE(TrophyBallMgr::SendHome(goods));
    EXPECT_EQ(TrophyBallMgr::BallCount(), 3);
}

TEST_F(TrophyBall, ReleasesContentsThatFindRoomAndReportsTheirIndexes) {
    for (const GameState state : {GameState::MainSceneMode, GameState::AnniversaryScene}) {
        Start({"..o"}, state);
        Ball({kEgg});
        MapObject& ball = Ball({kFlower, kFlower2, kFlower3});
        Ball({kCoins});
        // The balls now have indexes 0 to 2 on both sides. The opened one lies in the middle, so a
        // wrong index would hit a neighbour and show up in the comparison.
        AgreeWithServer();

        EXPECT_TRUE(ball.OnTrophyBallClick());
        EXPECT_EQ(LastTip(), "没有空地了") << "a part has to stay in the ball";
        // Compares the sum because it does not matter which of the two flowers gets which cell.
        EXPECT_EQ(IdAt(0, 0) + IdAt(1, 0), kFlower2 + kFlower3);
        EXPECT_THAT(ball.IncludedObjectList(), ElementsAre(kFlower));
        auto sent = Opened();
        ASSERT_THAT(sent, SizeIs(1));
        EXPECT_EQ(sent[0].type(), GameProto::UPDATE_FLOATING_TYPE_UPDATE);
        // Contents are taken from the back: with two free cells, entries 2 and 1 leave and entry 0
        // stays. In this order, removing one entry does not shift the next index.
        EXPECT_THAT(sent[0].remove_included_objects(), ElementsAre(2, 1));

        // With no free cell a click changes nothing and must not send an empty report.
        EXPECT_FALSE(ball.OnTrophyBallClick());
        EXPECT_THAT(Opened(), IsEmpty());

        MapMgr::RemoveMapObjectEntity(2, 0);
        EXPECT_TRUE(ball.OnTrophyBallClick());
        sent = Opened();
        ASSERT_THAT(sent, SizeIs(1));
        EXPECT_EQ(sent[0].type(), GameProto::UPDATE_FLOATING_TYPE_DELETE);
        // The index counts from zero, and the total is the number of balls before this one is
        // deleted.
        EXPECT_EQ(sent[0].index(), 1u);
        EXPECT_EQ(sent[0].total_floating_size(), 3u);
        EXPECT_THAT(TrophyBallMgr::allTrophyBallList(), SizeIs(2));
        EXPECT_FALSE(ball.IsOn());
        RunSeconds(2);
        ExpectAllAtRest();
    }
}

// Six free cells in a single row still contain no 2x2 square, so the message names the size
// instead of only saying that there is no room.
TEST_F(TrophyBall, NamesTheSpaceThatAHouseNeeds) {
    Start({"......"});
    EXPECT_FALSE(Ball({kHouse}).OnTrophyBallClick());
    EXPECT_EQ(LastTip(), "没有空地了（需要2x2格）");
}

TEST_F(TrophyBall, DropsUnknownContents) {
    Start({".."});
    const auto record = TrophyBallMgr::GetNewTrophyBallData({kFlower, kFlower2});
    // The id is spoiled after the record has been made, because making a ball from ids would
    // already refuse an unknown one.
    record->object_list[0]->id = 987'654;
    MapObject& ball = *TrophyBallMgr::AddTrophyBallEntity(Vec3(), record);
    AgreeWithServer();
    // The unknown entry is dropped and the other finds a cell. That empties the ball, so it is
    // reported as deleted and not as updated.
    EXPECT_TRUE(ball.OnTrophyBallClick());
    EXPECT_EQ(Count(kFlower2), 1);
    EXPECT_THAT(TrophyBallMgr::allTrophyBallList(), IsEmpty());
    EXPECT_EQ(Opened().at(0).type(), GameProto::UPDATE_FLOATING_TYPE_DELETE);
    EXPECT_THAT(TakeLoggedFailures(), testing::Contains(testing::HasSubstr("987654")));
}

// The house at (0, 0) covers all four cells, including the one where the flower is saved. The
// flower gets a ball instead of being lost.
TEST_F(TrophyBall, KeepsAnObjectForWhichALoadFindsNoCell) {
    Start({"H.", ".a"});
    EXPECT_THAT(TakeLoggedFailures(), SizeIs(2));
    ASSERT_THAT(TrophyBallMgr::allTrophyBallList(), SizeIs(1));
    MapObject& ball = *TrophyBallMgr::allTrophyBallList()[0];
    // The ball must be listed once among the map's objects, as any object is.
    EXPECT_EQ(Count(ball.Id()), 1);
    EXPECT_THAT(ball.IncludedObjectList(), ElementsAre(kFlower));
}

// With two contents, the picture has to differ after the first 3.1 seconds and be the old one
// again after the second.
TEST_F(TrophyBall, ShowsItsContentsInTurn) {
    Start({"."});
    const Sprite& icon = ContentIconOf(Ball({kFlower, kCoins}));
    const auto first = icon.GetPicture();
    Skip(3.1);
    EXPECT_NE(icon.GetPicture(), first);
    Skip(3.1);
    EXPECT_EQ(icon.GetPicture(), first);
}

TEST_F(TrophyBall, ALoginCombinesTheServersBallsWithTheDevicesTimersAndPositions) {
    Start({"..", ".."});
    Ball({kFlower}).Object().SetPosition({3, 4, 0});
    Ball({kCoins});
    for (const auto& record : TrophyBallMgr::BaseCampTrophyBallList()) {
        record->object_list[0]->dead_time = 77;
        record->object_list[0]->foundation_progress = 0.5f;
    }
    TrophyBallMgr::AddTrophyBallDataToChapter(kEgg, 7);
    LocalCache::SaveCampTrophyBall();
    LocalCache::SaveChapterTrophyball();
    LocalCache::SaveTrophyballPosition();
    // Empties the memory after saving, so that positions and chapter balls can only come back from
    // the cache.
    TrophyBallMgr::BallPos().clear();
    TrophyBallMgr::ChapterEmptyBallDic().clear();

    // The server's list differs from the device's on purpose: it has no coins, a flower of level 2
    // that the device does not know, and a second ball with a plain flower.
    for (const int id : {kFlower, kFlower2, kFlower}) {
        *Camp().add_floating() = TrophyBallMgr::GetMapObjectServerFloatingData({id});
    }
    MapMgr::ClearAllMapData();
    TrophyBallMgr::InitBaseCampDataFromServer(Camp().floating());
    TrophyBallMgr::RecordBallPos();  // must keep the positions although no map is loaded
    // Loads without Start, which would overwrite the server's map with the client's.
    Load(TestMap::Lawn(2, 2));

    std::vector<int> timers;
    for (const auto& record : TrophyBallMgr::BaseCampTrophyBallList())
        timers.push_back(record->object_list[0]->dead_time);
    // Both balls with a plain flower get the device's timer of 77, and the unknown one starts at
    // 0.
    EXPECT_THAT(timers, ElementsAre(77, 0, 77));
    EXPECT_EQ(TrophyBallMgr::BaseCampTrophyBallList()[0]->object_list[0]->foundation_progress, 0.5f);
    const auto& balls = TrophyBallMgr::allTrophyBallList();
    ASSERT_THAT(balls, SizeIs(3));
    EXPECT_EQ(balls[0]->Object().Position().XY(), Vec2(3, 4));
    // The device saved two positions, so the third ball has none and is placed near the middle of
    // the view.
    EXPECT_LE(Length(balls[2]->Object().Position() - TrophyBallMgr::MiddleOfView()), 2.6f) << "where the player looks";
    EXPECT_EQ(TrophyBallMgr::ChapterEmptyBallDic().at(7).at(0)->object_list.at(0)->id, kEgg);
}

// Sends four objects with different kinds of state through a ball on three maps, including a save
// and a fresh load, and compares the state before and after.
TEST_F(TrophyBall, GivesAnObjectBackWithItsState) {
    constexpr int kSite = 73201, kNoticeBoard = 70027;
    MapObjectGameData site(kSite), noticeBoard(kNoticeBoard), flower(kFlower), coins(kCoins);
    site.shop_id = 101;
    site.foundation_progress = 0.25f;
    noticeBoard.taskID = 7;
    // Lies well in the future, so that the object does not expire during the test.
    noticeBoard.delete_time = TimerMgr::GetSeconds() + 5000;
    flower.left_collect_count = 1;
    coins.left_tap_count = 1;
    coins.tap_max_mount = 3;
    for (const GameState state : {GameState::MainSceneMode, GameState::AnniversaryScene, GameState::LevelModel}) {
        for (MapObjectGameData& saved : std::array{site, noticeBoard, flower, coins}) {
            SCOPED_TRACE(Format("object {0}, map {1}", saved.id, static_cast<int>(state)));
            StartOn(TestMap::Lawn(2, 2).With({0, 0}, saved.id).With(saved), state);
            const std::string before = StateOf(saved.id);
            ASSERT_TRUE(TrophyBallMgr::AddTrophyBall(Vec3(), *At(0, 0)));
            MapMgr::RemoveMapObjectEntity(0, 0);
            // Brings the ball into the server's lists, from which it is read again below.
            AgreeWithServer();

            LocalCache::SaveCampTrophyBall();
            LocalCache::SaveChapterTrophyball();
            MapMgr::ClearAllMapData();
            TrophyBallMgr::InitBaseCampDataFromServer(Camp().floating());
            if (state == GameState::AnniversaryScene) {
                TrophyBallMgr::InitAnniversaryDataFromServer(player.Anniversary().floating());
            }
            // Marks the chapter as one that goes on. A chapter that starts anew drops its saved
            // balls, and the ball could not be opened.
            ChapterModel::CurrentChapterInfo().has_cache = 1;
            StartOn(TestMap::Lawn(2, 2), state);
            ASSERT_THAT(TrophyBallMgr::allTrophyBallList(), SizeIs(1));
            EXPECT_TRUE(TrophyBallMgr::allTrophyBallList()[0]->OnTrophyBallClick());
            EXPECT_EQ(StateOf(saved.id), before);
        }
    }
}

// The device has flower, flower with two charges, coins; the server has coins, flower with two
// charges, flower. Matching by id alone would take the device's first flower for the server's
// second ball, and the charges would end up on the wrong one.
TEST_F(TrophyBall, IsSortedLikeOnTheServerEvenIfOnlyItsChargesDiffer) {
    Start({"."});
    for (const int id : {kFlower, kFlower, kCoins}) Ball({id});
    auto& balls = TrophyBallMgr::BaseCampTrophyBallList();
    balls[1]->object_list[0]->left_tap_count = 2;
    for (const int id : {kCoins, kFlower, kFlower}) {
        *Camp().add_floating() = TrophyBallMgr::GetMapObjectServerFloatingData({id});
    }
    Camp().mutable_floating(1)->mutable_include_objects(0)->set_left_tap_count(2);
    EXPECT_TRUE(TrophyBallMgr::SortBaseCampLikeServer(Camp().floating()));
    EXPECT_THAT(TrophyBallMgr::allTrophyBallList()[0]->IncludedObjectList(), ElementsAre(kCoins));
    EXPECT_EQ(balls[1]->object_list[0]->left_tap_count, 2);

    *Camp().add_floating() = TrophyBallMgr::GetMapObjectServerFloatingData({kEgg});
    EXPECT_FALSE(TrophyBallMgr::SortBaseCampLikeServer(Camp().floating())) << "the device does not know of the egg";
}

// The first row is a list with one bad entry, and it is left out as a whole with a single log
// entry. The second is an empty list, which is valid and keeps its chapter.
TEST_F(TrophyBall, SkipsDamagedRecords) {
    LocalCache::RewriteTable("trophyball_data", [](Command& write) {
        write(1, std::string(R"([{"id": 72901}, []])"));
        write(2, std::string("[]"));
    });
    TrophyBallMgr::InitLevelDataCache();
    EXPECT_THAT(TakeLoggedFailures(), SizeIs(1));
    EXPECT_THAT(TrophyBallMgr::ChapterEmptyBallDic(), ElementsAre(testing::Key(2)));
}

// The second Start begins the chapter anew, so the coins vanish. The third continues it because of
// has_cache, and the egg survives.
TEST_F(TrophyBall, AChapterThatStartsAgainHasNone) {
    Start({"."}, GameState::LevelModel);
    Ball({kCoins});
    Start({"."}, GameState::LevelModel);
    Ball({kEgg});
    ChapterModel::CurrentChapterInfo().has_cache = 1;
    Start({"."}, GameState::LevelModel);
    ASSERT_THAT(TrophyBallMgr::allTrophyBallList(), SizeIs(1)) << "only that of the chapter that goes on";
    EXPECT_THAT(TrophyBallMgr::allTrophyBallList()[0]->IncludedObjectList(), ElementsAre(kEgg));
    TrophyBallMgr::allTrophyBallList()[0]->ClickInPeriodTimeLiftUp();
    EXPECT_EQ(IdAt(0, 0), kEgg);
    EXPECT_THAT(TrophyBallMgr::allTrophyBallList(), IsEmpty());
}

// Twenty balls are placed one by one on three kinds of cells, including plain sky, so the search
// can't depend on land. Every new place is compared with all earlier ones, and the first must lie
// almost exactly in the middle of the view.
TEST_F(TrophyBall, EachNewOneTakesTheNearestPlaceThatNoOtherCovers) {
    for (const char land : {'.', 'S', '~'}) {
        const std::string row(9, land);
        StartOn({row, row, row, row, row, row, row, row, row});
        const Vec3 middle = MapMgr::GetWorldPosByPointCenter({4, 4});
        CameraGestureMgr::Instance()->SetCameraPosition(middle);
        std::vector<Vec2> places;
        for (int i = 0; i < 20; ++i) {
            std::vector<int> ids{kFlower};
            const Vec2 place = TrophyBallMgr::SendHome(ids)->Object().Position().XY();
            EXPECT_LT(Distance(place, middle.XY()), 5);
            for (const Vec2 other : places) EXPECT_GT(Distance(place, other), 1.29f) << land;
            places.push_back(place);
        }
        EXPECT_LT(Distance(places[0], middle.XY()), 0.11f);
    }
}

// Ball 0 takes the centre, at the only open cell, and the others surround it. The first ring has
// radius 1.3 and six places 60 degrees apart: ball 1 lies to the right and ball 4, three steps
// further, to the left. Ball 7 begins the second ring at 2.6.
TEST_F(TrophyBall, AResetArrangesAllBallsInRings) {
    StartOn({"SS."});
    for (int i = 0; i < 8; ++i) Ball({kFlower});
    CameraGestureMgr::Instance()->SetCameraPosition(MapMgr::GetWorldPosByPointCenter({1, 0}));
    TrophyBallMgr::ResetAllBallPos();
    const auto& balls = TrophyBallMgr::allTrophyBallList();
    EXPECT_EQ(balls[0]->InstantPos(), Point(2, 0)) << "the open land nearest to the middle of the view";
    for (const auto& [index, way] : std::map<int, Vec2>{{1, {1.3f, 0}}, {4, {-1.3f, 0}}, {7, {2.6f, 0}}}) {
        const Vec3 from = balls[0]->Object().Position(), to = balls[index]->Object().Position();
        EXPECT_NEAR(Length((to - from).XY() - way), 0, 0.001);
    }
}

}  // namespace
