/*
 * Plays the anniversary map against a game server that the tests control: creatures are stationed
 * in the outpost, rest, harvest and come home, while other tests cover purchases, guides and the
 * way from home. The first fixture starts from a veteran's game, the second from a plain one whose
 * levels are still to be earned. Most tests press named windows, then compare the client's state
 * with the requests sent or with a restarted game. Tests of lost connections need their order:
 * hold replies or deafen the server, act, cut, let the server hear again, and only then reconnect.
 */
#include "config/dm_data_id.h"
#include "config/rows/const_values.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/window.h"
#include "engine/input/simulate.h"
#include "engine/motion/skeleton.h"
#include "engine/text/label.h"
#include "engine/ui/scroll_view.h"
#include "features/anniversary/anniversary_model.h"
#include "features/anniversary/outpost_model.h"
#include "features/handbook/handbook_model.h"
#include "features/island/ms_model.h"
#include "features/player/backpack_model.h"
#include "features/shop/shop_ui_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "game/anniversary_trip.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "game/opened_windows.h"
#include "game/shown_look.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "lifecycle/login/login_ui_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/merge/merge_data.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/saves/base_camp_model.h"
#include "net/reports/other_device.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "storage/entity_and_monster_data_cache.h"
#include "storage/game_scene_data.h"
#include "storage/map_object_game_data.h"
#include "ui/windows/ui_mgr.h"

using namespace AnniversaryTrip;
using namespace CmdProto;

namespace {

using Model = AnniversaryModel;

int Gems() {
    return PlayerModel::Data().CurrentGem();
}

// The rest time comes from the config in seconds. Tests skip this time plus one second instead of
// a fixed number, so they follow a changed config value.
std::chrono::seconds RestOfOneSpirit() {
    return std::chrono::seconds(ConstValueMgr::ValueOf(ConstValues::AnniversaryOutpostRestTime));
}

// The step counts as shown only if the section has a window, that window carries this step's id,
// and its stage is active in the tree. An id alone would not do, since a hidden stage can already
// carry it.
void WaitForStep(TutorialSection section, int step) {
    Game::WaitFor(Format("step {0}", step), [=] {
        const auto* window = TutorialUIModel::WindowOf(section);
        return window && window->tutorialId == step && window->stage->IsActiveInTree();
    });
}

void TapGate() {
    const Vec3 gate = MapMgr::Instance()->anniversaryEntrance->Position();
    Game::LookAt(gate, gate);
    // The screen point is computed after the view has moved, because it depends on the view. The
    // tap aims 0.6 above the entrance's position, and waiting for the window makes sure that the
    // tap has hit.
    Game::Tap(Game::OnScreen(gate + Vec3{0, 0.6f, 0}));
    Game::WaitForWindow("DuplicateEnranceUI");
}

// Helpers for the tent, the pot and the candidates of the outpost. Station() does not travel, so a
// test must call GoThere() before it, as GoToOneWorker() does.
class Anniversary : public VeteranGame {
protected:
    static constexpr int kSprout = 20101, kPot = 90301;

    static int Coins() { return BackpackModel::GetCount(kCurrency); }
    static MapObject& Tent() { return Usable(kOutpost); }
    // The cell must hold an object, since its entity is turned into a reference. Tests call this
    // for cells whose content they know, such as {3, 3} on the anniversary map.
    static MapObject& At(Point cell) { return *Ref(MapMgr::GetMapGridData(cell)->Entity()); }
    static std::ptrdiff_t CountOnBoard(int id) {
        return std::ranges::count(AllObjects(), id, [](const MapObject* each) { return each->Id(); });
    }
    // Asks the map for cells near the object that suit the object's own config row, and takes the
    // first. There is no fallback for an empty list, so at least one cell must be free.
    static Point FreeCellNear(const MapObject& object) {
        MapGridList room;
        MapMgr::GetPlacableGrids(object.Object().Position(), *object.BasicData(), nullptr, room);
        return room.at(0)->point;
    }
    // The new pot is tapped on the anniversary map, and the three hours then pass at home. The
    // tests expect 21 hours to be left on the return, which means a full countdown of 24 hours
    // less these 3.
    static void EmptyPotAndSpendThreeHoursAtHome() {
        GoThere();
        Tap(*MapMgr::AddMapObjectOnGrid(FreeCellNear(Tent()), kPot));
        GoHome();
        Skip(3h);
    }
    // The countdown is in seconds, so 75600 gives 21 hours. The pot must be on the current map,
    // which is why tests return there before they ask.
    static float HoursUntilPotIsFull() { return Usable(kPot).ClickOutPutCooldownCurrentTime() / 3600; }
    static void Choose(int candidate) { Press(Row(candidate, "monsterWrapContent"), "itemButton"); }
    // Pulls the middle of the list by 60 and checks whether its content has left y = 0. The answer
    // is only meaningful while the list stands at its start, and a list that does scroll is left
    // scrolled.
    static bool CanScrollCandidates() {
        const SceneObject& list = Find("monsterWrapContent");
        const Vec2 middle = Simulated::ScreenPointOf(list).value();
        Pan(middle, middle + Vec2{0, 60});
        Wait(0.1);
        return list.Get<ScrollView>()->ContentPosition().y != 0;
    }
    // Chooses the candidates 0 to count - 1 and confirms. Waiting for the map's window makes sure
    // that the outpost has closed before the caller goes on.
    static void Station(int count) {
        OpenOutpost(Tent());
        for (int i = 0; i < count; ++i) Choose(i);
        Press("confirmButton");
        WaitForWindow("AnniversaryUI");
    }
    /// Goes to the anniversary map and stations one creature, which then works there.
    static MapObject& GoToOneWorker() {
        GoThere();
        Station(1);
        // One second more than a rest, so that the creature has finished it. The wait after it
        // gives the game time to bring the creature onto the board, because the last line takes
        // the first active monster without checking that there is one.
        Skip(RestOfOneSpirit() + 1s);
        Wait(2);
        return *MapMgr::activeMonsterList().at(0);
    }
    /// Makes the first candidate of the outpost carry an object at home, as if the player had left during its harvest.
    static void LetFirstCarryAtHome(int objectId) {
        // The only id links the outpost's candidate to its record in the saved data of the home
        // map. The assignment replaces the record's whole object list, and if no record has the
        // id, nothing changes. It has to happen before the creature is stationed, because that is
        // when the object is handed over.
        const int onlyId = OutpostModel::OperateMonsterList().at(0)->monsterOnlyId;
        for (const auto& record : BaseCampModel::SceneData().entityAndMonsterData->entityList) {
            if (record->only_id == onlyId) record->object_list = {DataConvert::ConvetTrophyBallDataById(objectId)};
        }
    }
    // True puts each creature into the state of sleeping at home, and false takes it out again.
    // Tests use it to make a moment in which nobody could travel.
    static void LetAllSleep(bool isNight) {
        for (PlunderLineUpData* creature : MonsterMgr::AllMonsterLineUpList())
            creature->SetState(BiologicalState::InBaseCampHome, isNight);
    }
};

// Each stage builds on the one before: choosing without saving, buying seats 4 and 5, stationing
// four creatures, recalling two, going home and coming back. The expected numbers follow from that
// order, so a step that is moved or removed changes the counts further down.
TEST_F(Anniversary, StationedCreaturesRestWorkAndComeHomeAgain) {
    GoThere();
    Picture("anniversary_map");
    EXPECT_NE(HandbookModel::GetHandbookStatus(kCoin), HandbookStatus::Locked) << "coins lie there from the start";
    Press("AnniversaryUI/gemBar/button");
    Press("ShopUI/closeButton");
    Press("AnniversaryUI/avatarComponent");
    Press("UserInforUI/closeButton");
    Press("AnniversaryUI/handbookButton");
    Press("BaseCampHandBookUI/closeButton");
    Press("AnniversaryUI/chatButton");
    Press("ChatUI/closeButton");
    OpenOutpost(Tent());
    ASSERT_THAT(OutpostModel::OperateMonsterList(), testing::SizeIs(6));
    // Three seats are open at first. The choices 0 to 2 fill them, and the fourth must only bring
    // the tip, so three marks are expected and not four.
    for (int i = 0; i < 4; ++i) Choose(i);
    EXPECT_EQ(Tip(), L10NMgr::GetText(29900012));
    EXPECT_THAT(FindAll("maskImage"), testing::SizeIs(3)) << "marks the creatures that have a seat";
    EXPECT_NE(Text("seat3/nameText"), "");
    Picture("anniversary_outpost");
    Press("filterButton");
    Press("tagAttackerButton");
    const auto isSeatedOrAttacker = [](const PlunderLineUpData* creature) {
        return creature->HasState(BiologicalState::InOutpost) || creature->MonsterType() == MonsterType::Attacker;
    };
    // The three seated creatures stay in the list although the filter asks for attackers. The list
    // therefore has at least three entries, even if no seated creature is an attacker.
    EXPECT_THAT(OutpostModel::OperateMonsterList(),
                testing::AllOf(testing::SizeIs(testing::Ge(3)), testing::Each(testing::Truly(isSeatedOrAttacker))));
    Press("closeButton");
    // Choosing already sets the outpost state on a creature. Closing without a confirmation must
    // take it back from each of them, or they would count as stationed although nothing was saved.
    for (const auto* creature : MonsterMgr::AllMonsterLineUpList())
        EXPECT_FALSE(creature->HasState(BiologicalState::InOutpost));

    OpenOutpost(Tent());
    EXPECT_THAT(OutpostModel::OperateMonsterList(), testing::SizeIs(6)) << "the window opens without a filter";
    const int gems = Gems();
    Press("seat5");
    FailNext(AnniversaryCmdExpandOutpost, GameProto::GAME_COMMON_STATUS_NIL);
    Press("seat4");
    EXPECT_EQ(Gems(), gems) << "the last seat must wait, and a refused one costs nothing";
    HoldReplies(AnniversaryCmdExpandOutpost);
    // Both presses fall into the time in which the reply is held, so the second one must not pay
    // again. Prices are counted from 0, so UNLOCK_PRICE(3) belongs to seat 4 and is subtracted
    // once.
    PressTwice("seat4");
    ReleaseReplies();
    EXPECT_EQ(Gems(), gems - OutpostModel::UNLOCK_PRICE(3));
    EXPECT_EQ(Text("seat5/unlockPriceText"), "200");
    const auto colorOfPrice = [] { return ColourOf(Find("seat5/unlockPriceText")); };
    const Color affordable = colorOfPrice();
    // The change is a difference, so this brings the balance to exactly 199, one less than the
    // price of 200. From 500 gems, for example, it would be a change of -301.
    ComUtil::ChangeDirectModificationData(DMDataID::Gem, 199 - Gems());
    EXPECT_NE(colorOfPrice(), affordable);
    // Gems() is 199 by now, so this difference leads back to the balance after the purchase of
    // seat 4. Without it, seat 5 could not be paid for below.
    ComUtil::ChangeDirectModificationData(DMDataID::Gem, gems - OutpostModel::UNLOCK_PRICE(3) - Gems());
    // Seats were bought, but no creature was chosen since the window opened. Confirming must then
    // send no replacement.
    Press("confirmButton");
    EXPECT_EQ(CountSent(AnniversaryCmdReplaceMonster), 0);
    TakeLoggedFailures();

    // Held before seat 5 is bought, so that the confirmation comes while the purchase is still
    // unanswered. The replacement may go out only after the replies are released, and it then
    // stations all four creatures.
    HoldReplies(AnniversaryCmdExpandOutpost);
    OpenOutpost(Tent());
    LetFirstCarryAtHome(kSprout);
    for (int i = 0; i < 4; ++i) Choose(i);
    Press("seat5");
    Press("confirmButton");
    EXPECT_EQ(CountSent(AnniversaryCmdReplaceMonster), 0) << "the server must know of the seat first";
    ReleaseReplies();
    WaitForWindow("AnniversaryUI");
    EXPECT_THAT(Tent().SleeperList(), testing::SizeIs(4));
    EXPECT_THAT(InBalls(), testing::ElementsAre(kSprout)) << "the player can reach what the creature carried at home";
    Skip(RestOfOneSpirit() + 1s);
    Wait(2);
    EXPECT_THAT(Tent().SleeperList(), testing::SizeIs(3)) << "the creatures rest one after another";
    EXPECT_EQ(Text("AnniversaryUI/gemBar/text"), TextOf(Gems())) << "after the price of the seats";
    WaitFor("a harvest", [] { return CountSent(AnniversaryCmdMonsterLayDown) > 0; });
    Picture("anniversary_work");
    ExpectMapAgrees();

    // Send home a working creature from seat 1 and a resting one from seat 4.
    OpenOutpost(Tent());
    EXPECT_THAT(FindAll("maskImage"), testing::SizeIs(4));
    Press("seat1");
    Press("seat4");
    EXPECT_EQ(Text("seat4/nameText"), "");
    // Seat 1 has just been emptied, so the first candidate takes it, and the next press empties it
    // again. In the end one worker and one resting creature are sent home, which lowers the number
    // of sleepers from 3 to 2.
    Choose(0);
    EXPECT_TRUE(OutpostModel::OperateMonsterList()[0]->HasState(BiologicalState::InOutpost)) << "a free seat";
    Press("seat1");
    Press("confirmButton");
    EXPECT_THAT(Tent().SleeperList(), testing::SizeIs(2));
    ExpectMapAgrees();
    // Read before the way home, while the tent's map is still loaded. The id is used at home to
    // rename a creature that is away, and later to check that the name is still there on the
    // anniversary map.
    const int stationed = Tent().SleeperList()[0]->MonsterOnlyId();
    GoHome();
    ExpectCreaturesInOnePlace();
    // Four creatures were stationed and two recalled, so two of the six are away and four walk
    // about at home.
    EXPECT_THAT(MapMgr::activeMonsterList(), testing::SizeIs(4));
    Press("monsterButton");
    EXPECT_EQ(Text("MonsterAndSkinHandBookUI/title"), "我的精灵 (6)") << "creatures that are away count, too";
    Press("MonsterAndSkinHandBookUI/closeButton");
    UIMgr::ShowUI("MonsterAndSkinHandBookUI", stationed);
    Press("changeNameButton");
    Type("nameInput", "Momo");
    Press("okButton");
    Press("biologicalDetailOKButton");

    // One and a half rests for two sleepers that rest one after another: the first finishes and
    // the second is halfway through. With a rest of 200 seconds this would skip 300, and exactly
    // one sleeper would be left.
    Skip(RestOfOneSpirit() * 3 / 2);
    GoThere();
    EXPECT_EQ(MonsterMgr::GetMonster(stationed)->MonsterName(), "Momo");
    Picture("anniversary_rest");
    EXPECT_TRUE(CanPress("skipButton")) << "the sign over the tent is shown on arrival";
    EXPECT_THAT(Tent().SleeperList(), testing::SizeIs(1)) << "the creatures have gone on resting meanwhile";
    SkipRest(Tent());
    EXPECT_THAT(Tent().SleeperList(), testing::IsEmpty());
    ExpectMapAgrees();
    GoHome();
    ExpectSameAfterRestart();
}

TEST_F(Anniversary, HoursAtHomeCountForItsPotEvenIfTheGameIsKilledOnTheReturn) {
    // Kill() ends the first run, and the test's body is then entered again. Whatever is to be
    // checked after the kill must therefore stand in this branch, before the steps that prepare
    // it.
    if (IsAfterKill()) {
        GoThere();
        EXPECT_NEAR(HoursUntilPotIsFull(), 21, 0.1);
        return;
    }
    EmptyPotAndSpendThreeHoursAtHome();
    GoThere();
    EXPECT_NEAR(HoursUntilPotIsFull(), 21, 0.1);
    Kill();
}

TEST_F(Anniversary, HoursAtHomeCountOnceForItsPotIfThePlayerOnlyLooksAtFirst) {
    EmptyPotAndSpendThreeHoursAtHome();
    Order("other-device");
    Restart();
    Press("yesButton");  // the game tells that this device's last reports were dropped
    GoThere();
    GoHome();
    EXPECT_TRUE(OtherDevice::IsOnlyLooking());
    GoThere();
    EXPECT_NEAR(HoursUntilPotIsFull(), 21, 0.1) << "the first visit has saved no countdowns";
    // The first change that the player makes since the restart, as the visits before it only
    // looked. If the three hours were counted again on the next return, the pot would show about
    // 18 hours instead of 21.
    Drag(Usable(kCoin), FreeCellNear(Tent()));
    Wait(2);
    GoHome();
    GoThere();
    EXPECT_NEAR(HoursUntilPotIsFull(), 21, 0.1) << "the hours count only once";
}

TEST_F(Anniversary, TheBoardSurvivesLostConnections) {
    // Taken before the player leaves home, so that the end of the test can compare the land of the
    // home map with it.
    const Facts home = FactsOfClient();
    GoThere();
    Station(1);
    ASSERT_TRUE(Tap(*MapMgr::anniversaryUnlockMapObject));
    WaitForWindow("AnniversaryTipUI");
    Press("confirmButton");
    Wait(1);

    // The client plays on alone from here: it moves an object to the key's place, collects a coin,
    // and moves a light onto the cell that the coin has left. The third action relies on the
    // second, so the server can only accept them in their order.
    Server().Control("deaf 1000");
    ASSERT_TRUE(Drag(At({3, 3}), Model::CurrentKeyPlace().anchor));
    WaitUnheard(1);
    const int coins = Coins();
    const Point cellOfCoin = Usable(kCoin).StaticPos();
    ASSERT_TRUE(Tap(At(cellOfCoin)));
    WaitUnheard(1);
    ASSERT_TRUE(Drag(Usable(kLight), cellOfCoin));
    WaitUnheard(1);
    EXPECT_EQ(Coins(), coins + 1);
    CutConnection();
    Server().Control("deaf 0");
    // Clears the list of sent requests, so that the count below covers only what the reconnection
    // causes. The map's data is to be fetched once, although Reconnect() reports that no full load
    // took place.
    ForgetSent();
    EXPECT_FALSE(Reconnect());
    EXPECT_EQ(CountSent(AnniversaryCmdGetData), 1);
    // A new player starts at 100, as the end of this test shows, so 101 means that the first key's
    // step has survived the lost connection.
    EXPECT_EQ(Model::SeallockId, 101);
    EXPECT_EQ(Coins(), coins + 1);
    Wait(5);
    Picture("anniversary_opened");
    EXPECT_EQ(Text("AnniversaryUI/currencyBar/text"), TextOf(Coins()));
    EXPECT_EQ(Ref(MapMgr::anniversaryUnlockMapObject)->StaticPos(), Model::CurrentKeyPlace().anchor)
        << "a sign asks for the next key";
    ExpectMapAgrees();

    // Station a second creature on the server, but lose the reply.
    HoldReplies(AnniversaryCmdReplaceMonster);
    OpenOutpost(Tent());
    Choose(1);
    Press("confirmButton");
    // The request is still unanswered, so the window must stay open. It can neither be left nor
    // give way to other actions until the reply or the time-out comes.
    EXPECT_FALSE(CanPress("OutpostUI/closeButton"));
    Wait(1.5);
    EXPECT_EQ(Top(), "LinkServerUI") << "the player sees that the game waits";
    WaitFor("the time-out", [] { return IsOpen("ReConnectUI"); }, 12);
    ReleaseReplies();
    EXPECT_TRUE(Reconnect());
    Wait(3);
    ExpectCreaturesInOnePlace();
    // One creature comes from Station(1) at the start, the other from the request whose reply was
    // lost. The server had carried that out, so the load after the reconnection must bring the
    // second one.
    EXPECT_THAT(MonsterMgr::AllAnniversaryMonsterList(), testing::SizeIs(2));
    for (const auto& [place, fact] : FactsOfClient()) {
        if (place.starts_with("land")) EXPECT_EQ(fact, home.at(place));
    }

    // The next player signs in without a restart of the game, so progress kept in static models
    // could leak over. The new player must find 100, not the 101 of the one before.
    SignOut();
    SignInAsNewPlayer();
    EXPECT_EQ(Model::SeallockId, 100);
    GoThere();
    ExpectMapAgrees();
}

TEST_F(Anniversary, ABubbleIsPaidEvenIfTheConnectionBreaks) {
    constexpr int kPrice = 15, kFlower = 10103;
    GoThere();
    MapGridList room;
    // The cells are sought with the bubble's own config row, because another kind of object may
    // need different room. The first cell is taken, so one must be free.
    MapMgr::GetPlacableGrids(Tent().Object().Position(),
                             *TableDataMgr::GetSingleMapObjectData(MapObject::OBJECT_ID_SPECIAL_BALL), nullptr, room);
    MapObject& bubble = *MapMgr::AddMapObjectOnGrid(room.at(0)->point, MapObject::OBJECT_ID_SPECIAL_BALL);
    // Content and price are set by hand, so that the gems must fall by exactly 15 and nothing
    // depends on chance.
    bubble.SpecialBallInit(MergeData(kFlower, GameProto::RANDOM_ACTION_MERGE_SPECIAL, kPrice));
    Wait(0.5);
    const int gems = Gems();
    CutAtNext(AnniversaryCmdUnlockPayBox);
    ASSERT_TRUE(Tap(bubble));
    Press("buyBtn");
    EXPECT_FALSE(Reconnect()) << "no request is in doubt, so no load is needed";
    EXPECT_EQ(Gems(), gems - kPrice);
    GoHome();
    ExpectSameAfterRestart();
}

TEST_F(Anniversary, AHarvestCostsAPointEvenIfTheConnectionBreaks) {
    const MapObject& worker = GoToOneWorker();
    // The first round breaks the connection while the creature carries its yield, the second after
    // it has laid the next one down. With 5 points, round one waits for 4 points and a full load.
    // Round two then waits for 3 points and empty hands, so the first yield is laid down and
    // another harvest made and delivered in between.
    for (const bool carriesYield : {true, false}) {
        const int points = worker.AnniversaryAP() - 1;
        Server().Control("deaf 1");
        const auto hasHarvested = [&] {
            return worker.AnniversaryAP() == points && (worker.CarriedArticleId() != 0) == carriesYield;
        };
        // Steps one frame at a time to stop close to the change that is awaited. The limit of 1000
        // frames turns a harvest that never comes into a failure instead of an endless loop.
        for (int frames = 0; !hasHarvested(); ++frames) {
            ASSERT_LT(frames, 1000);
            WaitUnheard(kFrameSeconds);
        }
        Usable(kWishingTree).CollectChargeTimeOver();  // the harvested tree has regrown meanwhile
        CutConnection();
        Server().Control("deaf 0");
        EXPECT_FALSE(Reconnect());
        CatchUp();
        // The same condition as before the cut: the points are still exactly one lower, so
        // repeating the unheard requests has neither charged the harvest twice nor given the point
        // back.
        EXPECT_TRUE(hasHarvested());
        ExpectMapAgrees();
    }
}

TEST_F(Anniversary, AHarvestIsNotSentAgainIfOnlyItsReplyIsLost) {
    const MapObject& worker = GoToOneWorker();
    // Only the reply is held, so the server does carry out the harvest. This is the opposite case
    // of a deaf server, where the request itself must be repeated.
    HoldReplies(AnniversaryCmdMonsterCollect);
    WaitFor("a harvest", [&] { return worker.CarriedArticleId() != 0; });
    LoseReplies();
    EXPECT_FALSE(Reconnect());
    WaitFor("the yield", [&] { return worker.CarriedArticleId() == 0; });
    CatchUp();
    // Changes the player's data on the server directly. With 100 points for each creature, a lack
    // of points cannot be the reason why no harvest is sent below.
    Server().Visit([](Server::Call& call) {
        for (auto& [id, rested] : *call.player.Anniversary().mutable_monster_map()) rested.set_ap(100);
    });
    ForgetSent();
    GoHome();
    // The requests are counted only after the data has arrived, since a harvest that is wrongly
    // kept could still be sent along with the load.
    WaitFor("the map's data", [] { return Model::Initialized; });
    EXPECT_EQ(CountSent(AnniversaryCmdMonsterCollect), 0);
}

TEST_F(Anniversary, ALostHarvestIsForgottenAfterPlayingOnAnotherDevice) {
    const MapObject& worker = GoToOneWorker();
    Server().Control("deaf 1");
    for (int frames = 0; worker.CarriedArticleId() == 0; ++frames) {
        ASSERT_LT(frames, 1000);
        WaitUnheard(kFrameSeconds);
    }
    CutConnection();
    Server().Control("deaf 0");
    // Must come before Reconnect(), so that the client learns on its return that another device
    // has played since. The harvest that only this client knows of is then void and must not be
    // sent.
    Server().Control("other-device");
    ForgetSent();
    Reconnect();
    WaitFor("the map's data", [] { return Model::Initialized; });
    EXPECT_EQ(CountSent(AnniversaryCmdMonsterCollect), 0);
}

TEST_F(Anniversary, LostRequestsOfItsMapAreRepeatedBeforeThePlayerGoesOnAtHome) {
    constexpr int kPaidChest = 40701, kPrice = 16;
    GoThere();
    const int gems = Gems();
    Server().Control("deaf 1");
    MapMgr::AddMapObjectOnGrid(Usable(kCoin).StaticPos(), kPaidChest)->Event_BuyTreasure();
    EXPECT_EQ(Gems(), gems - kPrice);
    // Only starts the way home. The loop below then advances frame by frame until the main window
    // is open and the map has loaded, while the server still hears nothing, so the purchase
    // remains unconfirmed.
    Model::GoHome();
    for (int frames = 0; !IsOpen("MainUI") || MapMgr::isMapInitializeLoading; ++frames) {
        ASSERT_LT(frames, 1000);
        WaitUnheard(kFrameSeconds);
    }
    CutConnection();
    Server().Control("deaf 0");
    ForgetSent();
    EXPECT_FALSE(Reconnect());
    const std::vector<int> sent = Sent();
    const auto login = std::ranges::find(sent, int{GetDataSaveIndex});
    // Guards the range built below. A missing login gives a difference of 0, and a login followed
    // by just the two expected requests gives 3, the smallest number that works.
    ASSERT_GE(sent.end() - login, 3);
    EXPECT_THAT(std::vector(login + 1, login + 3),
                testing::ElementsAre(AnniversaryCmdGetFlow, AnniversaryCmdUnlockPayBox));
    ExpectSameAfterRestart();
}

TEST_F(Anniversary, DataThatIsEmptyOrTooLateOpensNothing) {
    // Row 1 leads to the anniversary map, while row 0 belongs to the island. The lambda does not
    // wait for the map, because each case below expects something different after the tap.
    const auto tapEntrance = [] {
        Press("activityEntranceButton");
        Press(Row(1), "entranceButton");
    };
    Model::DropData();
    AnswerNext(AnniversaryCmdGetData, GameProto::Get_anniversary_data_response());
    tapEntrance();
    CatchUp();
    EXPECT_THAT(TakeLoggedFailures(), testing::SizeIs(1));
    EXPECT_FALSE(Model::Initialized || Model::Initializing || IsOpen("AnniversaryUI"));
    Press("closeButton");

    HoldReplies(AnniversaryCmdGetData);
    // The load is already under way when the entrance is tapped. The tap must join it and open the
    // map once the held reply is released.
    Model::Initialize(false);  // the game does the same after each load of the home map
    tapEntrance();
    ReleaseReplies();
    WaitForWindow("AnniversaryUI");
    GoHome();
    // Without this the model would still have its data, and the next tap would open the map
    // without any request that could be lost.
    Model::DropData();

    HoldReplies(AnniversaryCmdGetData);
    tapEntrance();
    EXPECT_FALSE(CanPress("closeButton")) << "the player cannot go elsewhere meanwhile";
    LoseReplies();
    Reconnect();
    EXPECT_FALSE(IsOpen("AnniversaryUI"));
    Press("closeButton");

    Model::Initialize(false);
    WaitFor("the data", [] { return Model::Initialized; });
    LeaveForChapter(1);
    HoldReplies(AnniversaryCmdGetData);
    ComeHome();
    Wait(3);
    // Coming home has begun a new load, but the data of the previous one is still there, so the
    // player can go to the map meanwhile. The drag raises the lock from 100 to 101, and the reply
    // released afterwards still describes the state before it.
    ASSERT_TRUE(Model::Initializing);
    GoThere();
    ASSERT_TRUE(Drag(At({3, 3}), Model::CurrentKeyPlace().anchor));
    Wait(1);
    ReleaseReplies();
    EXPECT_EQ(Model::SeallockId, 101) << "old data must not change the map that is being played";
}

TEST_F(Anniversary, TheShopSellsWhileCoinsAndStockLast) {
    constexpr int kEgg = 50401;
    // Counted at home before the purchases, because the veteran's board may already hold such
    // eggs. Only the difference of 2 at the end is checked.
    const auto before = CountOnBoard(kEgg);
    Press("activityEntranceButton");
    Press("anniversaryShopButton");
    EXPECT_EQ(Text("currencyCountText"), TextOf(Coins()));
    const auto offers = FindAll("offer");
    // The offers are used by index below, so their number must first match the model's list.
    ASSERT_EQ(offers.size(), ShopUIModel::AnniversaryShopList().size());
    EXPECT_THAT(Texts(*offers[4]), testing::Contains(Format(L10NMgr::GetText(24700001), 2)));
    Press(*offers[4]);
    EXPECT_THAT(Texts(*offers[4]), testing::Contains(Format(L10NMgr::GetText(24700001), 1)));
    // One piece is left. The first press buys it, and the second meets an empty stock and must
    // change nothing.
    for (int i = 0; i < 2; ++i) Press(*offers[4]);
    EXPECT_EQ(Text("currencyCountText"), "40") << "only two of this offer are in stock";
    EXPECT_TRUE(IsShown("soldOut"));
    EXPECT_THAT(Texts(), testing::Not(testing::Contains(Format(L10NMgr::GetText(24700001), 0))))
        << "unlimited offers show no stock, and neither does the one that is sold out";
    Press(*offers[6]);
    EXPECT_EQ(Tip(), L10NMgr::GetText(32500006));
    const auto colorOfPrice = [&](int offer) { return ColourOf(Find(*offers[offer], "priceText")); };
    EXPECT_NE(colorOfPrice(6), colorOfPrice(2)) << "only the second is affordable";
    Picture("anniversary_shop");
    // 40 coins are left and the balance is 0 afterwards, so this offer costs all that remains. It
    // shows that a price equal to the balance still counts as affordable.
    Press(*offers[2]);
    EXPECT_EQ(Coins(), 0);
    // Two purchases of offer 4 and one of offer 2. The press on the sold-out offer and the one on
    // the unaffordable offer 6 must not reach the server.
    EXPECT_EQ(CountSent(ActShop), 3);
    Press("duplicateEnranceButton");
    EXPECT_TRUE(CanPress("entranceButton") && CanPress("anniversaryShopButton"));
    EXPECT_FALSE(IsShown("offer") || CanPress("duplicateEnranceButton"));
    Press("closeButton");
    EXPECT_EQ(CountOnBoard(kEgg) - before, 2);
    ExpectSameAfterRestart();
}

TEST_F(Anniversary, TheGuidesLeadFromTheGiftToTheFirstSkippedRest) {
    constexpr auto kGuide = TutorialSection::Anniversary, kSkipGuide = TutorialSection::AnniversarySkip;
    // The guide's step depends on where the player is: 29010 at home, 29020 in the entrance's
    // window, 29050 on the map and 29060 after a tap on the tent. Leaving a place leads back to
    // the matching step, also after a restart, and the test walks these ways back one by one.
    ReopenGuides({kGuide, kSkipGuide});
    const int gems = Gems();
    Model::Initialize(false);
    TakeGiftOfGuide();
    EXPECT_EQ(Gems(), gems + 50);
    WaitForStep(kGuide, 29010);
    Picture("guide_29010");
    Press("activityEntranceButton");
    WaitForStep(kGuide, 29020);
    Picture("guide_29020");
    Press("DuplicateEnranceUI/closeButton");
    WaitForStep(kGuide, 29010);
    GoThere();
    WaitForStep(kGuide, 29050);
    GoHome();
    WaitForStep(kGuide, 29010);
    EXPECT_TRUE(TutorialMgr::CheckShowTutorialOver()) << "the hand leads back, but does not block the garden";
    TapGate();
    // With all creatures asleep the entrance answers with a text instead of opening the map. They
    // are woken again before the guide is checked, which must still stand at its first step.
    LetAllSleep(true);
    Press(Row(1), "entranceButton");
    PressText(L10NMgr::GetText(32500109));
    LetAllSleep(false);
    WaitForStep(kGuide, 29010);
    GoThere();
    WaitForStep(kGuide, 29050);
    Restart();
    WaitForStep(kGuide, 29010);
    GoThere();
    WaitForStep(kGuide, 29050);
    Picture("guide_29050");
    Tap(Tent());
    WaitForStep(kGuide, 29060);
    Wait(1.5);
    Picture("guide_29060");
    OpenOutpost(Tent());
    Press("OutpostUI/closeButton");
    OpenOutpost(Tent());
    Choose(0);
    CutConnection();
    Reconnect();
    EXPECT_FALSE(IsOpen("OutpostUI")) << "the unsaved choice is gone";
    WaitForStep(kGuide, 29050);
    OpenOutpost(Tent());
    for (int i = 0; i < 3; ++i) {
        // Each chosen creature moves the guide on by 10: the steps are 29070, 29080 and 29090
        // before the three choices, and 29100 after the last.
        WaitForStep(kGuide, 29070 + 10 * i);
        Choose(i);
    }
    WaitForStep(kGuide, 29100);
    Wait(4);
    Picture("guide_29100");
    Press("confirmButton");
    OpenOutpost(Tent());  // opens the outpost while the guide's last text is still shown
    Press("OutpostUI/closeButton");
    WaitForStep(kSkipGuide, 30010);
    Wait(4);
    Picture("guide_30010");
    EXPECT_TRUE(TutorialMgr::CheckShowTutorialOver());
    EXPECT_TRUE(Drag(At({3, 3}), {3, 2}));
    Wait(1);
    EXPECT_FALSE(MapMgr::GetMapGridData(3, 3)->Entity()) << "an offer for diamonds must not block other actions";
    AskToSkipRest(Tent());
    // Closing the offer is enough to complete the second guide. The player need not pay for the
    // skipped rest.
    Press("SkipTimeUI/closeButton");
    EXPECT_TRUE(GuideProgress::IsTutorialComplete(kGuide));
    EXPECT_TRUE(GuideProgress::IsTutorialComplete(kSkipGuide));
    ExpectMapAgrees();
}

TEST_F(Anniversary, TheGuideFollowsTheOutpostsSeatsAndEndsOnceTheyAreSaved) {
    constexpr auto kGuide = TutorialSection::Anniversary, kSkipGuide = TutorialSection::AnniversarySkip;
    ReopenGuides({kGuide, kSkipGuide});
    Model::Initialize(false);
    TakeGiftOfGuide();
    WaitForStep(kGuide, 29010);

    // This guide keeps the player from moving objects only on the anniversary map, not at home.
    MapObject& thing = Usable(kSprout);
    const Point gap = FreeCellNear(thing);
    ASSERT_TRUE(Tap(thing));
    Tap(OnScreen(MiddleOf(gap)));
    EXPECT_EQ(thing.StaticPos(), gap) << "two taps must move the object";

    // The step follows from the number of seats taken: 0 gives 29070, 1 gives 29080, and 3 or more
    // give 29100. The callers pass the expected step for their count.
    const auto seat = [](int count, int nextStep) {
        OpenOutpost(Tent());
        for (int i = 0; i < count; ++i) Choose(i);
        WaitForStep(kGuide, nextStep);
    };
    GoThere();
    seat(3, 29100);
    EXPECT_TRUE(CanScrollCandidates());
    // Empties the three seats again, which must lead the guide back to the first choice and not
    // leave it at the confirmation.
    for (const char* each : {"seat3", "seat2", "seat1"}) Press(each);
    WaitForStep(kGuide, 29070);
    EXPECT_FALSE(CanScrollCandidates()) << "the hand points at one of them";
    // Buys the fourth seat, which seat(4, 29100) needs below. Closing the window afterwards drops
    // only the choice of creatures, not the purchase.
    Press("seat4");
    Press("OutpostUI/closeButton");
    WaitForStep(kGuide, 29050);
    seat(4, 29100);

    // Here the connection breaks at the request, and the guide asks for the outpost again
    // afterwards. Further down only the reply is lost, the server has booked the seat, and the
    // guide must be complete after the reconnection.
    CutAtNext(AnniversaryCmdReplaceMonster);
    Press("confirmButton");
    Reconnect();
    GoThere();
    WaitForStep(kGuide, 29050);
    seat(1, 29080);
    HoldReplies(AnniversaryCmdReplaceMonster);
    Press("confirmButton");
    Wait(1);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(kGuide)) << "the player has done the step, and waits for the reply";
    LoseReplies();
    Reconnect();
    GoThere();
    EXPECT_TRUE(GuideProgress::IsTutorialComplete(kGuide)) << "the server has booked the seats";
    WaitForStep(kSkipGuide, 30010);
    ExpectMapAgrees();
}

/// A player can visit the anniversary map before its guide begins.
TEST_F(Anniversary, AnEarlyVisitorStillGetsTheGuidesGift) {
    constexpr auto kGuide = TutorialSection::Anniversary, kFirst = TutorialSection::MSEntranceGuide;
    ReopenGuides({kGuide, kFirst});
    const int gems = Gems();
    GoThere();
    Station(3);
    SkipRest(Tent());
    ExpectMapAgrees();
    // The price of the skipped rest is measured, not assumed, so that the gift can be checked by
    // itself. With 300 gems and a price of 20, the player must end with 300 - 20 + 50 = 330.
    const int price = gems - Gems();
    GuideProgress::SkipChooseTutorial(kFirst);
    GoHome();
    TakeGiftOfGuide();
    EXPECT_EQ(Gems(), gems - price + 50);
    GoThere();
    EXPECT_TRUE(GuideProgress::IsTutorialComplete(kGuide)) << "creatures are stationed already";
    GoHome();
    ExpectSameAfterRestart();
}

// Starts below the level that opens the anniversary and with the guides reopened, so each test
// decides itself when a level is reached and which guide is already done.
class AnniversaryGate : public Game {
protected:
    /// From this cell, neither the gate to the anniversary map nor the entrance of the seven-day event is in view.
    static constexpr Point kGarden{8, 2};

    // Checks a single point, the entrance's position projected onto the screen, against the
    // window's area. The object's size plays no part.
    static bool IsInView(const SceneObject& entrance) {
        return Rect(0, 0, GameWindow::Size().x, GameWindow::Size().y).Contains(OnScreen(entrance.Position()));
    }
    static void LookAtGarden() { LookAt(MiddleOf(kGarden), MiddleOf(kGarden)); }
    static constexpr auto kGuide = TutorialSection::Anniversary, kIslandGuide = TutorialSection::MSEntranceGuide;

    void SetUp() override {
        Game::SetUp();
        ReopenGuides({kGuide, TutorialSection::AnniversarySkip, kIslandGuide});
    }
    // Grants experience in portions of 20 until the level is reached, and does nothing if it
    // already is. The check at the start of each round makes sure that the unlock window does not
    // open before the wanted level.
    static void ReachLevel(int level) {
        while (PlayerModel::Data().Level() < level) {
            EXPECT_FALSE(IsOpen("DuplicateEntryUnlockTipUI"));
            const OpenedWindows::GamesTurn asIfEarned;
            ComUtil::ChangeDirectModificationData(DMDataID::Exp, 20);
        }
    }
    /// Brings the player to the level that unlocks the island, while the window of the chapters opens.
    static void ReachIslandOnWayOut() {
        constexpr int kCrystal = 10104;
        GuideProgress::SkipChooseTutorial(kGuide);
        ReachLevel(MSModel::ENTRANCE_UNLOCK_LEVEL() - 1);
        Tap(Receive({kCrystal}));
        Wait(2);
        PlayerData& player = PlayerModel::Data();
        // Leaves exactly one point missing: if the level needs 100, the player gets 99. The
        // crystal's yield is then enough for the next level.
        player.SetCurrentExp(TableDataMgr::GetSingleRoleExpData(player.Level())->exp - 1);
        ASSERT_TRUE(Tap(Usable(kCrystal)));
        // Pressed right after the crystal, while its sparks are still flying. The level is thus
        // reached when the chapters' window is already on its way, and the assertion below makes
        // sure of it.
        Press("chapterButton");
        WaitForWindow("ChapterSelectUI");
        ASSERT_EQ(player.Level(), MSModel::ENTRANCE_UNLOCK_LEVEL()) << "the flying sparks must bring the level";
        Wait(2);
    }
};

TEST_F(AnniversaryGate, OpensAtItsOwnLevelBeforeTheIslandDoes) {
    UIMgr::ShowUI("DuplicateEnranceUI");
    Press("anniversaryShopButton");
    EXPECT_EQ(Text("shopLockText"), "将在5级开放");
    EXPECT_FALSE(IsShown("offer"));
    ReachLevel(Model::ENTRANCE_UNLOCK_LEVEL());
    Wait(1);
    EXPECT_TRUE(IsOpen("DuplicateEnranceUI")) << "the player is still reading";
    const auto sendToBed = [](bool asleep) {
        for (auto* each : MonsterMgr::AllMonsterLineUpList()) each->SetState(BiologicalState::InBaseCampHome, asleep);
    };
    // Nobody is awake when the window closes, so the announcement has to wait. It must follow by
    // itself once the creatures are up, without another level or window.
    sendToBed(true);
    Press("DuplicateEnranceUI/closeButton");
    Wait(2);
    EXPECT_FALSE(IsOpen("DuplicateEntryUnlockTipUI")) << "nobody could go there";
    sendToBed(false);
    WaitForWindow("DuplicateEntryUnlockTipUI");
    EXPECT_EQ(CountSent(AnniversaryCmdGetFlow), 0) << "the data is only loaded at the first visit";
    const int gems = Gems();
    TakeGiftOfGuide();
    EXPECT_EQ(Gems(), gems + 50);

    WaitForStep(kGuide, 29010);
    Wait(2);
    Picture("anniversary_first_hand");
    const SceneObject& speech = Find("GuidanCanvasUI/dialogue");
    EXPECT_LT(Distance(Simulated::ScreenPointOf(speech).value(),
                       OnScreen(MapMgr::Instance()->anniversaryEntrance->Position())),
              300);
    LookAtGarden();
    Wait(0.5);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(kGuide)) << "the hint is hidden while the gate is out of view";
    Order(Format("level {0}", Model::ENTRANCE_UNLOCK_LEVEL()));
    // The first start after the announcement still brings the gate into view along with the hint.
    // The second one must do neither, so the view is not taken from the player at every start.
    for (const bool isFirstTime : {true, false}) {
        Restart();
        Wait(2);
        EXPECT_EQ(IsInView(*MapMgr::Instance()->anniversaryEntrance), isFirstTime);
        EXPECT_EQ(TutorialUIModel::ShowsStep(kGuide), isFirstTime);
    }
    TapGate();
    WaitForStep(kGuide, 29020);
    Picture("anniversary_first_card");
    Press(Row(1), "entranceButton");
    WaitForStep(kGuide, 29050);
    OpenOutpost(Usable(kOutpost));
    Press(Row(0, "monsterWrapContent"), "itemButton");
    Press("confirmButton");
    WaitForWindow("AnniversaryUI");
    Skip(4min);
    WaitFor("the first creature to work while the player is there",
            [] { return CountSent(AnniversaryCmdMonsterLayDown) > 0; });
    Picture("anniversary_first_work");
}

TEST_F(AnniversaryGate, ShowsAHandThatCanBeIgnoredAndBlocksNothing) {
    GuideProgress::SkipChooseTutorial(kIslandGuide);
    ReachLevel(Model::ENTRANCE_UNLOCK_LEVEL());
    TakeGiftOfGuide();
    WaitForStep(kGuide, 29010);
    ReachLevel(10);
    WaitForWindow("NoviceWelfareUI");
    Wait(1);
    Picture("newcomers_gifts_over_hand");
    Press("NoviceWelfareUI/closeButton");
    WaitForStep(kGuide, 29010);
    WaitFor("the hand of the seven-day event", [] { return MapMgr::Instance()->qitianleHand->IsActive(); });
    Wait(1.2);
    EXPECT_TRUE(IsInView(MapMgr::Instance()->qitianleEntrance->Object()));
    // The level is ordered before the restart, so that the game starts again with it. The view is
    // turned to the garden as well, so that a gate in view afterwards could only come from the
    // game moving it.
    Order("level 10");
    LookAtGarden();
    Restart();
    WaitForStep(kGuide, 29010);
    EXPECT_FALSE(IsInView(*MapMgr::Instance()->anniversaryEntrance))
        << "the view moves to the gate only with the announcement";
}

TEST_F(AnniversaryGate, WaitsForTheIslandsGuideIfNotVisitedYet) {
    ReachLevel(Model::ENTRANCE_UNLOCK_LEVEL());
    TakeGiftOfGuide();
    WaitForStep(kGuide, 29010);
    // Both guides are open now and both begin at the same gate. The island's must take over, and
    // the anniversary's hint has to stay hidden until the island has been visited.
    ReachLevel(MSModel::ENTRANCE_UNLOCK_LEVEL());
    Press("NoviceWelfareUI/closeButton");
    Press("MSGuideUI/entranceButton");
    WaitForStep(kIslandGuide, 31010);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(kGuide)) << "two hands would point to one gate";
    Wait(2);
    EXPECT_EQ(Top(), "MainUI") << "nothing covers the way";
    LookAtGarden();
    LeaveForChapter(1);
    ComeHome();
    WaitForStep(kIslandGuide, 31010);
    EXPECT_FALSE(TutorialUIModel::ShowsStep(kGuide));
    LookAtGarden();
    Order(Format("level {0}", MSModel::ENTRANCE_UNLOCK_LEVEL()));
    Restart();
    WaitForStep(kIslandGuide, 31010);
    EXPECT_EQ(Top(), "MainUI") << "the news comes only once";
    EXPECT_FALSE(IsInView(*MapMgr::Instance()->anniversaryEntrance));
    Wait(3);  // the gate cannot be opened before the server has told whether the island is open
    TapGate();
    // Row 0 leads to the island. The visit settles the island's guide, so the anniversary's hint
    // may return at home, which the last line waits for.
    Press(Row(0), "entranceButton");
    WaitForWindow("MSUI");
    UntilPlaying();
    Press("backBaseCampButton");
    UntilPlaying();
    WaitForStep(kGuide, 29010);
}

TEST_F(AnniversaryGate, TheSevenDayEventMovesTheViewOnceAndAfterTheIslandsGuide) {
    const auto isHandShown = [] { return MapMgr::Instance()->qitianleHand->IsActive(); };
    const auto isInView = [] { return IsInView(MapMgr::Instance()->qitianleEntrance->Object()); };
    GuideProgress::SkipChooseTutorial(kGuide);
    Order(Format("level {0}", MSModel::ENTRANCE_UNLOCK_LEVEL()));
    Restart();
    Press("MSGuideUI/entranceButton");
    WaitForStep(kIslandGuide, 31010);
    Wait(3);
    EXPECT_TRUE(IsInView(*MapMgr::Instance()->anniversaryEntrance));
    EXPECT_FALSE(isHandShown());

    // Only with both guides out of the way may the event show its hand. Leaving for a chapter and
    // coming home loads the home map again, which gives the event its occasion.
    GuideProgress::SkipChooseTutorial(kIslandGuide);
    LeaveForChapter(1);
    ComeHome();
    WaitFor("the hand of the seven-day event", isHandShown);
    Wait(1.2);
    EXPECT_TRUE(isInView());

    LookAtGarden();
    // After this start the hand must appear again, as it has not been followed, but the view must
    // stay in the garden, since it was already moved once.
    Restart();
    WaitFor("the hand again", isHandShown);
    Wait(1.2);
    EXPECT_FALSE(isInView());
    const Vec3 entrance = MapMgr::Instance()->qitianleEntrance->Object().Position();
    LookAt(entrance, entrance);
    Tap(OnScreen(entrance + Vec3{0, 0.6f, 0}));
    Press("QitianleUI/closeButton");
    Restart();
    Wait(3);
    EXPECT_FALSE(isHandShown()) << "the hand has been followed";
    Restart(14 * 24h);
    WaitFor("the hand of the next event, even if the player was away between the two", isHandShown);
}

TEST_F(AnniversaryGate, AClosedIslandInvitesNobody) {
    ReachLevel(MSModel::ENTRANCE_UNLOCK_LEVEL() - 1);
    // The island is closed before its level is reached. The gifts for newcomers still open at that
    // level, but after them the main window must be on top, without an invitation.
    Order("island-close");
    TakeGiftOfGuide();
    ReachLevel(MSModel::ENTRANCE_UNLOCK_LEVEL());
    Press("NoviceWelfareUI/closeButton");
    Wait(2);
    EXPECT_EQ(Top(), "MainUI");
}

TEST_F(AnniversaryGate, TheIslandInvitesAtHomeIfItsLevelIsReachedOnTheWayOut) {
    ReachIslandOnWayOut();
    // The level has been reached, but the invitation must not cover the chapters' window. It
    // follows at home, after the gifts for newcomers.
    EXPECT_EQ(Top(), "ChapterSelectUI");
    ComeHome();
    Press("NoviceWelfareUI/closeButton");
    Press("MSGuideUI/entranceButton");
    WaitForStep(kIslandGuide, 31010);
}

TEST_F(AnniversaryGate, TheIslandDoesNotInviteIfItsLevelIsLostBeforeTheReturn) {
    ReachIslandOnWayOut();
    Order("level 9");  // takes back the new level, as if the player had continued on another device without it
    ReloadNow("test");
    Reconnect();
    Wait(5);
    EXPECT_FALSE(IsOpen("MSGuideUI"));
    // Reaching the level once more must bring the invitation, so the lost level must not have used
    // it up.
    ReachLevel(MSModel::ENTRANCE_UNLOCK_LEVEL());
    Press("NoviceWelfareUI/closeButton");
    WaitForWindow("MSGuideUI");
}

}  // namespace
