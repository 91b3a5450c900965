/*
 * Plays taps on map objects and checks what they yield, what they cost and what is reported. A
 * test typically writes a tap row, loads a small map, taps, and compares the reports in short
 * form. There, -id@x,y is a removed object, +id@x,y an added one, and ids in parentheses lie in a
 * ball, so an object that merely changed appears as removed and added. Reading the reports also
 * takes them, so a later check sees only what came after. Gold and gems are static player state,
 * so tests that depend on the amount of gold set it before they tap.
 */
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/log.h"
#include "features/chapters/chapter_model.h"
#include "map/board/map_index.h"
#include "map/land/sealed_area.h"
#include "map/last_tip.h"
#include "map/objects/producers/batterball_mgr.h"
#include "map/objects/producers/producer_scene.h"
#include "map/touch/drag_object_mgr.h"
#include "protocol/messages.h"
#include "storage/map_object_timer_control.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr int kCoinPile = MapObject::OBJECT_ID_SPILLING_COIN;

class Tapping : public ProducerScene {
protected:
    // Callers pass an amount of gold that is not above the ceiling, and choose the gap between the
    // two to decide how much a tap can still credit.
    static void HaveGold(int gold, int ceiling) {
        PlayerModel::Data().SetGoldCeiling(ceiling);
        PlayerModel::Data().SetCurrentGold(gold);
    }
    // Builds the saved state of a tree that has the given charges left out of two. The default
    // signState 3 is 1 | 2, the value that a tree with a tap row is expected to have after a load.
    static MapObjectGameData SavedTree(int charges, int secondsLeft, int signState = 3) {
        MapObjectGameData record(kTree);
        record.left_tap_count = charges, record.tap_max_mount = 2, record.tap_recharge_time = secondsLeft;
        record.signState = signState;
        return record;
    }
};

TEST_F(Tapping, AllChargesReturnOneCooldownAfterTheFirstTap) {
    TapEventData row = TreeRow();
    row.scaleSmall = true;
    SetTapRow(kTree, row);
    Load(TestMap::Lawn(9, 9).With({5, 5}, kTree));
    MapObject& tree = *At(5, 5);
    // Reads the click effect and the scale together, because both follow the number of charges:
    // with scaleSmall the tree shrinks to 0.5 when one of its two charges is gone.
    const auto look = [&] { return std::pair(tree.clickEffect->IsActive(), tree.entityNode->LocalScale().x); };
    RunSeconds(1.2);
    EXPECT_EQ(look(), std::pair(true, 1.0f));
    Tap(tree);
    RunSeconds(0.5);
    EXPECT_EQ(look(), std::pair(true, 0.5f)) << "half of its charges are left";
    // With the half second above, 20 seconds have passed since the first tap. Only one of the next
    // two taps finds a charge, so three taps give two yields. The cooldown of 60 seconds stands at
    // 60 - 20 = 40, which shows that the second tap did not restart it.
    Skip(19.5);
    Tap(tree);
    Tap(tree);
    EXPECT_THAT(Reports(), ElementsAre("6: -20202@5,5 +20202@5,5 +10101@4,5", "6: -20202@5,5 +20202@5,5 +10101@4,6"));
    EXPECT_EQ(tree.ClickOutPutCooldownCurrentTime(), 40);

    // These 39 seconds end one second before the cooldown does, so the tree must still be empty
    // and small.
    Skip(38);
    RunSeconds(1);
    EXPECT_EQ(tree.ClickOutPutCurrentMount(), 0);
    EXPECT_EQ(look(), std::pair(false, 0.5f)) << "the tree looks empty";
    Skip(1);
    // Both charges come back in one report, not one by one.
    const auto refills = TakeReports();
    ASSERT_EQ(refills.size(), 1u);
    EXPECT_EQ(refills[0].add_object(0).object().left_tap_count(), 2);
    EXPECT_EQ(look(), std::pair(true, 1.0f)) << "the tree looks full again";
    RunSeconds(2);
    EXPECT_EQ(At(4, 6)->Object().Position().XY(), MapMgr::GetWorldPosByPoint(4, 6).XY());
    EXPECT_TRUE(At(4, 6)->Object().IsActive());
}

TEST_F(Tapping, AFullBoardRefusesTheTapAndAnAlmostFullOneYieldsABall) {
    TapEventData row = TreeRow();
    // Three yields meet a single free cell: the first lands on 1,0 and the other two go into a
    // ball. The second tap finds no free cell, so it shows a tip, sends no report and leaves the
    // remaining charge untouched.
    row.mainOutputCount = {3, 3};
    SetTapRow(kTree, row);
    Load(TestMap::Lawn(2, 1).With({0, 0}, kTree));
    Tap(*At(0, 0));
    Tap(*At(0, 0));
    EXPECT_EQ(LastTip(), L10NMgr::GetText(22900011)) << "no room";
    EXPECT_THAT(Reports(), ElementsAre("6: -20202@0,0 +20202@0,0 +10101@1,0 (10101 10101)"));
    EXPECT_EQ(At(0, 0)->ClickOutPutCurrentMount(), 1);

    constexpr int kRainCloud = MapObject::OBJECT_ID_RAIN_CLOUD;
    SetTapRow(kRainCloud, row);
    // The board is still full here. All three yields go into the ball, and the cloud itself does
    // not appear in the report.
    Tap(MapMgr::AddMapObjectOnPosition(MapMgr::GetWorldPosByPointCenter({0, 0}), kRainCloud));
    EXPECT_THAT(Reports(), ElementsAre("6: (10101 10101 10101)")) << "a rain cloud needs no room";
}

// The last tap returns the producer to its pool. If the tap yields an object of the same kind, the pool may hand out
// the same instance again.
TEST_F(Tapping, TheLastYieldTakesTheProducersCellEvenIfItIsOfTheSameKind) {
    TapEventData row = TreeRow();
    row.mainOutputList = Always(kTree);
    row.mainOutputCount = {2, 2};
    // One charge together with isDestroy makes the first tap the last one. The first of the two
    // yields takes the freed cell 5,5 and the second goes to the neighbour 4,5.
    row.clickTimes = {1, 1};
    row.isDestroy = true;
    SetTapRow(kTree, row);
    Load(TestMap::Lawn(9, 9).With({5, 5}, kTree));
    Tap(*At(5, 5));
    EXPECT_THAT(Reports(), ElementsAre("6: -20202@5,5 +20202@5,5 +20202@4,5"));
    // Both new trees must start with their own full charge, even if one of them is the instance
    // that has just been used up.
    EXPECT_EQ(At(5, 5)->ClickOutPutCurrentMount(), 1);
    EXPECT_EQ(At(4, 5)->ClickOutPutCurrentMount(), 1);
}

TEST_F(Tapping, FloatingYieldsAreNotReportedOnACell) {
    constexpr int kCloud = MapObject::OBJECT_ID_CLOUD_1;
    SetTapRow(kCloud, TreeRow());
    Load(TestMap::Lawn(9, 9));
    // The cloud hovers over 3,4 without occupying it, so its yield can land on that very cell. No
    // removal or addition of the cloud is reported, although the tap changed its charges.
    Tap(MapMgr::AddMapObjectOnPosition(MapMgr::GetWorldPosByPointCenter({3, 4}), kCloud));
    EXPECT_THAT(Reports(), ElementsAre("6: +10101@3,4"));
}

TEST_F(Tapping, ABubbleOfCurrencyCostsTwoChargesAndIsReportedAsABall) {
    TapEventData row = TreeRow();
    // The currency is wrapped in a bubble instead of being paid at once, so the gold must still be
    // 0 after the tap. The single tap takes the charges from 2 to 0.
    row.outputType = 2, row.itemType = 1, row.outputInBubble = true, row.outputCount = {5, 5};
    SetTapRow(kTree, row);
    HaveGold(0, 100);
    Load(TestMap::Lawn(3, 3).With({1, 1}, kTree));
    Tap(*At(1, 1));
    EXPECT_THAT(Reports(), ElementsAre("6: -20202@1,1 +20202@1,1 (20202)"));
    EXPECT_EQ(At(1, 1)->ClickOutPutCurrentMount(), 0);
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), 0);
}

TEST_F(Tapping, GoldAboveTheLimitStaysInAPile) {
    HaveGold(96, 100);
    Load(TestMap::Lawn(3, 3).With({1, 1}, kCoins).With({2, 2}, kCoins));  // worth ten coins each
    // There is room for 100 - 96 = 4 coins of the ten. The other 6 stay on the cell in a pile that
    // replaces the coins.
    Tap(*At(1, 1));
    EXPECT_EQ(LastTip(), "+4");
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), 100);
    const auto reports = TakeReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(Summary(reports[0]), "6: -10201@1,1 +70024@1,1");
    EXPECT_EQ(reports[0].add_object(0).object().remain_amount(), 6u);

    // With a full vault, neither the pile nor the untouched coins may change, so these taps give a
    // tip but no report.
    for (const int cell : {1, 2}) {
        Tap(*At(cell, cell));
        EXPECT_EQ(LastTip(), L10NMgr::GetText(22900005)) << "the vault is full";
        RunSeconds(2);
    }
    EXPECT_THAT(Reports(), IsEmpty());

    // A pile can be emptied in parts: 2 coins fit now, which leaves 6 - 2 = 4 and reports the pile
    // as changed. The next tap takes these 4, and the empty pile leaves the map.
    HaveGold(98, 100);
    Tap(*At(1, 1));
    EXPECT_THAT(Reports(), ElementsAre("6: -70024@1,1 +70024@1,1"));
    EXPECT_EQ(At(1, 1)->Remain_amount(), 4);
    HaveGold(0, 100);
    Tap(*At(1, 1));
    EXPECT_EQ(PlayerModel::Data().CurrentGold(), 4);
    EXPECT_EQ(At(1, 1), nullptr);
}

TEST_F(Tapping, APileWithoutACellKeepsItsGoldInABall) {
    TapEventData row = TreeRow();
    // The vault takes 100 - 95 = 5 of the 20 coins. The tree occupies the only cell, so the pile
    // with the remaining 15 goes into a ball.
    row.outputType = 2, row.itemType = 1, row.outputCount = {20, 20};
    SetTapRow(kTree, row);
    HaveGold(95, 100);
    Load(TestMap::Lawn(1, 1).With({0, 0}, kTree));
    Tap(*At(0, 0));
    EXPECT_THAT(Reports(), ElementsAre("6: -20202@0,0 +20202@0,0 (70024)"));
    // Opening the ball needs a free cell. The amount must survive the way through the ball, or the
    // pile would come out with a wrong value.
    MapMgr::RemoveMapObjectEntity(0, 0);
    ASSERT_TRUE(TrophyBallMgr::allTrophyBallList().at(0)->OnTrophyBallClick());
    EXPECT_EQ(IdAt(0, 0), kCoinPile);
    EXPECT_EQ(At(0, 0)->Remain_amount(), 15);
}

TEST_F(Tapping, GoldIsCreditedOnEveryMapAndReportedInTheMapsOwnWay) {
    const struct {
        GameState map;
        std::vector<int> sent;
    } cases[] = {{GameState::MainSceneMode, {CmdProto::UpdateMaterial, CmdProto::UpdateObject}},
                 {GameState::LevelModel, {CmdProto::LevelAddData}},
                 {GameState::AnniversaryScene, {CmdProto::UpdateMaterial, CmdProto::AnniversaryCmdUpdateObject}}};
    for (const auto& each : cases) {
        SCOPED_TRACE(static_cast<int>(each.map));
        HaveGold(0, 100);
        Load(TestMap::Lawn(3, 3).With({1, 1}, kCoins), each.map);
        // Drops what the load has sent, so that the list below holds only the messages caused by
        // the tap.
        TakeSent();
        Tap(*At(1, 1));
        std::vector<int> sent;
        for (const MsgData& frame : TakeSent()) sent.push_back(frame.cmd);
        EXPECT_EQ(sent, each.sent);
        EXPECT_EQ(PlayerModel::Data().CurrentGold(), 10);
        // A leftover entry here would slip into the next report, so the list must be empty on each
        // map, whichever message carried the change.
        EXPECT_THAT(DataConvert::removeList(), IsEmpty());
    }
}

TEST_F(Tapping, TimeOnOtherMapsCountsTowardsASavedCooldown) {
    SetTapRow(kTree, TreeRow());
    // Each row gives the saved seconds, the seconds spent on other maps and the seconds expected
    // after the load. 50 - 20 leaves 30. An absence of 200 seconds would go below zero, so 1
    // second is left and the refill still happens through the running timer. A saved 0 with a
    // charge used up starts a whole cooldown of 60.
    for (const auto& [saved, away, left] : {std::array{50, 0, 50}, {50, 20, 30}, {50, 200, 1}, {0, 0, 60}}) {
        MapObjectTimerControl::baseCampExitTime = away;
        Load(TestMap::Lawn(3, 3).With({0, 0}, kTree).With(SavedTree(1, saved)));
        EXPECT_EQ(At(0, 0)->ClickOutPutCooldownCurrentTime(), left) << saved << " " << away;
    }
}

TEST_F(Tapping, TheCooldownPausesWhileTheObjectIsHeld) {
    SetTapRow(kTree, TreeRow());
    Load(TestMap::Lawn(3, 3).With({0, 0}, kTree).With(SavedTree(0, 5)));
    MapObject& tree = *At(0, 0);
    // Stops the cooldown at about 5 seconds, and the 100 seconds skipped next must not count.
    tree.MapObejctTimeout(false);
    Skip(100);
    EXPECT_NEAR(tree.ClickOutPutCooldownCurrentTime(), 5, 0.2);
    // A second recovery in a row must change nothing: the refill still comes after 5 seconds, not
    // earlier, and is reported once.
    tree.MapObejctTimeRecovery(false);
    tree.MapObejctTimeRecovery(false);
    Skip(4);
    EXPECT_THAT(Reports(), IsEmpty());
    Skip(1);
    EXPECT_THAT(Reports(), ElementsAre("6: -20202@0,0 +20202@0,0"));
}

TEST_F(Tapping, ALoadAdaptsSavedObjectsToChangedTables) {
    SetTapRow(kTree, TreeRow());
    // The record has no charges, no cooldown and a sign state of 1 | 4 = 5. The load gives it the
    // two charges of its row and turns the state into 1 | 2 = 3, so bit 4 goes and bit 2 comes.
    // Each of the two corrections is reported with its own number, 10 and 9.
    Load(TestMap::Lawn(3, 3).With({0, 0}, kTree).With(SavedTree(0, 0, 1 | 4)));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("+点击事件数据表中新增了该物品:20202")));
    EXPECT_THAT(Reports(), ElementsAre("10: -20202@0,0 +20202@0,0", "9: -20202@0,0 +20202@0,0"));
    EXPECT_EQ(At(0, 0)->ClickOutPutCurrentMount(), 2);
    EXPECT_EQ(At(0, 0)->MapObjectSignState(), 1 | 2);
}

TEST_F(Tapping, AnUnfinishedComboBallYieldsOnceAfterTheNextStart) {
    constexpr int kOfTwoMerges = 73001, kOfMany = 73004;
    TapEventData row = TreeRow();
    row.clickTimes = {1, 1}, row.isDestroy = true;
    // The two balls below are made with different counts, 9 and 2, so both ids need a row that
    // yields once and then destroys the ball.
    for (const int ball : {kOfTwoMerges, kOfMany}) SetTapRow(ball, row);
    BatterballMgr::InitFromCache();
    Load(TestMap::Lawn(9, 9));
    BatterballMgr::AddBatterBall(9, {4, 6});
    // The ball is saved before the map is cleared. Clearing must also stop its pending yield,
    // which the three seconds without a report confirm.
    LocalCache::SaveBatterballData();
    MapMgr::ClearAllMapData();
    RunSeconds(3);
    EXPECT_THAT(Reports(), IsEmpty());

    BatterballMgr::InitFromCache();
    Load(TestMap::Lawn(9, 9));
    BatterballMgr::AddBatterBall(2, {1, 1});
    // The restored ball keeps its place at the front, and a new one must get a higher id than any
    // restored one, or the two could be confused.
    EXPECT_GT(BatterballMgr::BatterballDic()[0].at(1)->only_id, BatterballMgr::BatterballDic()[0].at(0)->only_id);
    RunSeconds(3);
    EXPECT_THAT(Reports(), testing::UnorderedElementsAre("6: +10101@4,6", "6: +10101@1,1"));
    EXPECT_THAT(BatterballMgr::BatterballDic()[0], IsEmpty());
}

TEST_F(Tapping, DiamondsAreCreditedOnlyWhereTheMapAllowsThem) {
    TapEventData row = TreeRow();
    row.outputType = 2, row.itemType = GameProto::MATERIAL_DIAMOND, row.outputCount = {5, 5};
    // Three charges are needed because the level map is tapped three times below.
    row.clickTimes = {3, 3};
    SetTapRow(kTree, row);
    Load(TestMap::Lawn(3, 3).With({1, 1}, kTree));
    Tap(*At(1, 1));
    const auto credits = TakeSent<GameProto::Update_material_event>(CmdProto::UpdateMaterial);
    ASSERT_EQ(credits.size(), 1u);
    EXPECT_EQ(credits[0].list(0).act_type(), GameProto::ECMT_CLICK_DIAMOND_PROPS);
    EXPECT_EQ(LastTip(), "+5");
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 5);

    Load(TestMap::Lawn(3, 3).With({1, 1}, kTree), GameState::LevelModel);
    MapIndex::CurrentChapterIndex = 1;
    const int allowance = ChapterModel::RemainingDiamondAcquisitions();
    // The limit must fall inside the second payment of 5. With an allowance of 8, for example, the
    // gems go from 5 to 10, then to 13 because only 3 are left, and the third tap pays nothing but
    // still uses its charge.
    ASSERT_THAT(allowance, testing::AllOf(testing::Gt(5), testing::Lt(10)));
    Tap(*At(1, 1));
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 10);
    Tap(*At(1, 1));
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 5 + allowance) << "the part below the limit is paid";
    Tap(*At(1, 1));
    EXPECT_EQ(At(1, 1)->ClickOutPutCurrentMount(), 0);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 5 + allowance);
}

TEST_F(Tapping, DewAndLightWithoutDeadLandAreUsedUpOnlyOnMapsThatGrantExperience) {
    TestMap greyCorner{"1...."};
    // One grey cell lies beside four crystals, which are tapped without any time for the light to
    // land. The fourth tap must count the light already on its way and keep its crystal.
    for (int x = 1; x < 5; ++x) greyCorner.With({x, 0}, kCrystal);
    Load(greyCorner, GameState::AnniversaryScene);
    for (int x = 1; x < 5; ++x) Tap(*At(x, 0));
    EXPECT_EQ(IdAt(3, 0), 0);
    EXPECT_EQ(IdAt(4, 0), kCrystal) << "the light of the first three is in the air, and cures all land";

    TestMap sealedCorner{"S."};
    // The land still needs purification after opening, but the tap comes before the seal has
    // faded, so the crystal must not be wasted.
    sealedCorner.At({0, 0}).purificationLevel = 1;
    Load(sealedCorner.With({1, 0}, kCrystal), GameState::AnniversaryScene);
    sealed_area::Open(Cell(0, 0));
    ASSERT_EQ(Cell(0, 0).Status(), MapGridState::UnlockButDead);
    Tap(*At(1, 0));
    EXPECT_EQ(IdAt(1, 0), kCrystal) << "no light reaches the opened land while its seal fades out";

    // The lawn has no dead land, so the tap can only be worth its experience. At home the object
    // is used up, the click event fires and experience rises; on the anniversary map all three
    // stay as they were and a tip appears.
    for (const auto& [thing, map, isSpent] : {std::tuple(kDew, GameState::MainSceneMode, true),
                                              {kDew, GameState::AnniversaryScene, false},
                                              {kCrystal, GameState::MainSceneMode, true},
                                              {kCrystal, GameState::AnniversaryScene, false}}) {
        const int exp = PlayerModel::Data().CurrentExp();
        Load(TestMap::Lawn(3, 3).With({1, 1}, thing), map);
        int counted = 0;
        At(1, 1)->Event_ValidClick.Add([&counted](MapObject&) { ++counted; });
        Tap(*At(1, 1));
        EXPECT_EQ(IdAt(1, 1), isSpent ? 0 : thing);
        EXPECT_EQ(counted, isSpent ? 1 : 0) << "guides and tasks count only taps that use the dew up";
        EXPECT_EQ(PlayerModel::Data().CurrentExp() > exp, isSpent);
        EXPECT_EQ(LastTip() == L10NMgr::GetText(thing == kDew ? 22900037 : 93900000), !isSpent)
            << "the player is told why";
    }
}

TEST_F(Tapping, EachAnniversaryCoinIsReportedFromItsCell) {
    constexpr int kMedal = 10801;
    const std::vector<Point> cells = {{1, 2}, {2, 0}};
    Load(TestMap::Lawn(3, 3).With(cells[0], kMedal).With(cells[1], kMedal), GameState::AnniversaryScene);
    TakeSent();
    for (const Point cell : cells) Tap(*Cell(cell.x, cell.y).entity);
    const auto sent = TakeSent<GameProto::Anniversary_collect_currency_event>(CmdProto::AnniversaryCmdCollectCurrency);
    ASSERT_EQ(sent.size(), 2u);
    for (std::size_t i = 0; i < cells.size(); ++i) {
        // The messages must come in the order of the taps and name the cell where the coin lay,
        // although the coin has already left the map.
        const Point cell(static_cast<int>(sent[i].coord().x()), static_cast<int>(sent[i].coord().y()));
        EXPECT_EQ(cell, cells[i]);
        EXPECT_EQ(sent[i].count(), 1u);
        EXPECT_EQ(IdAt(cells[i].x, cells[i].y), 0);
    }
}

TEST_F(Tapping, ANestShowsOneEggPerRemainingTap) {
    Load(TestMap::Lawn(5, 5).With({2, 2}, 71901));
    MapObject& nest = *At(2, 2);
    const auto eggs = [&] {
        return std::ranges::count_if(nest.entityNode->Child("EggGroup")->Children(), &SceneObject::IsActive);
    };
    // The eggs are compared before each tap, so the nest is not looked at again after the last one
    // has removed it.
    for (int left = nest.ClickOutPutCurrentMount(); left > 0; --left, Tap(nest)) EXPECT_EQ(eggs(), left);
    EXPECT_NE(IdAt(2, 2), 71901);
}

TEST_F(Tapping, AShrunkProducerStaysSmallAfterALoadAndADrag) {
    TapEventData row = TreeRow();
    row.scaleSmall = true;
    SetTapRow(kTree, row);
    // One of two charges is left, so the tree must be small right after the load, without any tap.
    Load(TestMap::Lawn(3, 3).With({0, 0}, kTree).With(SavedTree(1, 50)));
    EXPECT_EQ(At(0, 0)->entityNode->LocalScale().x, 0.5f);
    DragObjectMgr& hand = *DragObjectMgr::Instance();
    hand.dragObject = At(0, 0);
    hand.DragStart({});
    hand.DragEnd({});
    RunSeconds(1);
    EXPECT_EQ(At(0, 0)->entityNode->LocalScale().x, 0.5f);
    // Together with the second played above, 51 seconds have passed, just more than the 50 saved.
    // Both charges are back only if the drag resumed the cooldown it had paused.
    Skip(50);
    EXPECT_EQ(At(0, 0)->ClickOutPutCurrentMount(), 2) << "the cooldown goes on after the drag";
}

}  // namespace
