/*
 * Tests how creatures get tired, sleep in a house or an outpost and come back. A building has one
 * timer for the sleeper whose turn it is; when it ends, that creature is restored and the next
 * rest follows on directly. The number of creatures outside is limited as well, so a rested one
 * may have to stay in. `HomeWith` and `OutpostWith` build the saved state, `PutToBed` sends a
 * creature in, and `Sleepers` shows the queue in its order. Since the server keeps its own record,
 * many tests also compare the messages with what happened on the board.
 */
#include "core/app/const_value_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/text/label.h"
#include "features/anniversary/outpost.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/shop/popups/skip_time_ui_ctrl.h"
#include "map/creatures/creature_scene.h"
#include "map/creatures/creature_support.h"
#include "map/objects/widgets/sleep_slider.h"
#include "map/removal/object_removal.h"
#include "protocol/messages.h"
#include "server/frame/dispatch.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/secondlevel_tip_ui.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

using enum StatusName;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
constexpr Point kHouseCell{2, 2};
// The same rest in milliseconds, the unit of the saved times.
constexpr std::int64_t kRest = kRestSeconds * 1000;

/// Returns a home map with a house and creatures that have these action points. If `restEnd` is given, all of them
/// sleep in the house.
TestMap HomeWith(const std::vector<int>& points, std::optional<std::int64_t> restEnd = {}) {
    TestMap map = TestMap::Lawn(6, 6);
    MapObjectGameData record = SavedObject(kHouseCell, kHouse);
    // -1 stands for a building in which no rest is running.
    record.sleep_TimeStamp = restEnd.value_or(-1);
    int onlyId = 0;
    for (const int each : points) {
        map.With(SavedCreature(++onlyId, each));
        if (restEnd) record.sleeper_List.push_back({kSpirit, onlyId});
    }
    return map.With(kHouseCell, kHouse).With(record);
}

/// Returns an anniversary map with an outpost in which these creatures are stationed. All of them have `points` action
/// points there.
TestMap OutpostWith(std::initializer_list<int> onlyIds, int points, std::int64_t restEnd = -1) {
    MapObjectGameData outpost = SavedObject(kHouseCell, MapObject::OBJECT_ID_OUTPOST);
    outpost.sleep_TimeStamp = restEnd;
    // Overwrites the entries that the record already has instead of adding to them, so there may
    // not be more ids than entries.
    std::ranges::copy(onlyIds, outpost.stationed_List.begin());
    TestMap map = TestMap::Lawn(6, 6).With(kHouseCell, outpost.id).With(outpost);
    for (const int onlyId : onlyIds) {
        MapObjectGameData creature = SavedCreature(onlyId);
        // Points on the anniversary map are separate from the usual ones. A creature can be
        // exhausted here while its `actionPoints` are still full.
        creature.placement = 1, creature.anniversaryAP = points;
        map.With(creature);
    }
    return map;
}

MapObject& House() {
    return *BoardScene::At(kHouseCell.x, kHouseCell.y);
}
// The calls have to be made in the order in which the creatures shall rest. A failed assertion
// leaves just this helper and not the test that called it.
void PutToBed(int onlyId) {
    CreatureScene::Send(CreatureScene::Creature(onlyId), House());
    ASSERT_TRUE(CreatureScene::RunUntil([&] { return CreatureScene::StateOf(onlyId) == Sleeping; }, 2));
}
std::vector<int> Sleepers() {
    std::vector<int> ids;
    for (const MapObject* sleeper : House().SleeperList()) ids.push_back(sleeper->MonsterOnlyId());
    return ids;
}
// Creatures inside a house are counted too, so this tells how many still need rest and not how
// many are outside.
std::ptrdiff_t CountTired() {
    return std::ranges::count_if(MonsterMgr::AllMapMonsterList(), &MapObject::IsTired);
}
// Asks the line-up and not the object on the board, so that it also works on a map without the
// house.
bool IsMarkedAtHome(int onlyId) {
    return MonsterMgr::GetMonsterLineUp(onlyId)->HasState(BiologicalState::InBaseCampHome);
}
}  // namespace

TEST(Rest, ACreatureHarvestsUntilTiredAndReturnsRested) {
    CreatureScene scene;
    scene.Load(HomeWith({2}).With({0, 0}, kHerb));
    // The scene's constructor switches harvesting off, so it must be switched on after that.
    GlobalVariable::AutoCollect = true;
    int allAsleep = 0;
    MapMgr::Event_AllMonsterSleep.Add([&] { ++allAsleep; });
    ASSERT_TRUE(scene.RunUntil([&] { return scene.StateOf(1) == Sleeping; }, 180));
    // Of 36 plots the house covers 4 and the herb 1, and the two harvests, one for each action
    // point, have put 2 objects on the board.
    EXPECT_EQ(MapMgr::GetEmptyPlotCount(), 36 - 4 - 1 - 2);
    EXPECT_EQ(allAsleep, 1);
    EXPECT_EQ(CommonObjectMgr::SecondLevelTip()->text->Text(), L10NMgr::GetText(22900008));
    EXPECT_TRUE(IsMarkedAtHome(1));
    EXPECT_FALSE(scene.Creature(1).Object().IsActive());

    // The server must reach the same state from the client's reports.
    Server::World world("", SOURCE_DIR "/content");
    // The player is set up as the client's state was at the start: creature 1 with two points and
    // an empty house. The references stay in use below to see what the messages have changed.
    Server::Player player;
    auto& game = player.Game();
    auto& known = *game.add_monster_list()->add_list();
    known.mutable_identity()->set_only_id(1);
    known.set_ap(2);
    auto& cell = *game.mutable_camp_data()->add_grid();
    cell.mutable_coord()->set_x(kHouseCell.x), cell.mutable_coord()->set_y(kHouseCell.y);
    cell.mutable_entity()->set_id(kHouse);
    const auto tellServer = [&] {
        for (const MsgData& report : scene.TakeSent()) Server::Dispatch(world, player, report.cmd, *report.data);
    };
    tellServer();
    EXPECT_EQ(known.ap(), 0u);
    EXPECT_EQ(cell.entity().building_data().monster_list_size(), 1);
    // Both sides must agree on the end of the rest to the millisecond, since the server gets it
    // from the message.
    EXPECT_EQ(cell.entity().building_data().timestamp(), House().SleepTimeMillisecond());

    // One second before the end the creature still sleeps. The next 1.1 seconds bring it out and
    // must also clear its mark, the slider and the server's list.
    scene.Skip(kRestSeconds - 1);
    EXPECT_EQ(scene.StateOf(1), Sleeping);
    scene.RunSeconds(1.1);
    EXPECT_EQ(scene.StateOf(1), QuitHomeAnimation);
    EXPECT_FALSE(IsMarkedAtHome(1));
    EXPECT_FALSE(House().ShownSleepSlider());
    tellServer();
    EXPECT_EQ(known.ap(), unsigned{kSpiritPoints});
    EXPECT_EQ(cell.entity().building_data().monster_list_size(), 0);
    EXPECT_EQ(cell.entity().building_data().timestamp(), -1);
    ASSERT_TRUE(scene.RunUntil([&] { return scene.StateOf(1) == Idle; }, 2.5));
    EXPECT_EQ(scene.Creature(1).CurrentMergeState(), MergeState::CanMerge);
}

TEST(Rest, SleepersRestOneAfterAnother) {
    CreatureScene scene;
    scene.Load(HomeWith({0, 0, 0}));
    // The first three characters hold the number in brackets, which is enough for fewer than ten
    // sleepers.
    const auto shownCount = [] { return House().ShownSleepSlider()->sleepingCountText->Text().substr(0, 3); };
    // The order differs from that of the ids on purpose: creature 2 must wake first because it
    // came first.
    for (const int id : {2, 3, 1}) PutToBed(id);
    EXPECT_EQ(shownCount(), "(3)");
    // Three sleepers share one sleep effect.
    EXPECT_EQ(VFXMgr::LiveCount(), 1);
    scene.Skip(kRestSeconds);
    EXPECT_THAT(Sleepers(), ElementsAre(3, 1));
    EXPECT_EQ(shownCount(), "(2)");
    // The second rest started when the first one ended. It is still running after 295 seconds and
    // ends after 5 more.
    scene.Skip(kRestSeconds - 5);
    EXPECT_THAT(Sleepers(), ElementsAre(3, 1));
    scene.Skip(5);
    EXPECT_THAT(Sleepers(), ElementsAre(1));

    // The window stays open while the last rest runs out. After 295 + 1 seconds there is still
    // something to sell, and after 6 more there is not, so it must close by itself.
    UIMgr::ShowUI("SkipTimeUI", Ref(&House()));
    scene.Skip(kRestSeconds - 5);
    scene.RunSeconds(1);
    EXPECT_TRUE(UIMgr::IsOpen("SkipTimeUI"));
    scene.RunSeconds(6);
    EXPECT_FALSE(UIMgr::IsOpen("SkipTimeUI")) << "there is nothing left to pay for";
    EXPECT_EQ(VFXMgr::LiveCount(), 0) << "no signs of sleep over an empty house";
}

TEST(Rest, ALongPauseWakesAllWhoseTimeHasCome) {
    CreatureScene scene;
    scene.SetLimit(2);
    scene.Load(HomeWith({0, 0, 0, 0}, scene.kStart + kRest));
    // 910 seconds pass at once. Rests end after 300, 600 and 900 seconds, so three creatures are
    // rested and the fourth sleeps until 1200. One of the three must stay inside because of the
    // limit of 2.
    scene.Skip(3 * kRestSeconds + 10);
    scene.Run(5);
    EXPECT_EQ(CountTired(), 1);
    EXPECT_EQ(House().SleepTimeMillisecond(), scene.kStart + 4 * kRest);
    EXPECT_TRUE(scene.RunUntil([] { return MapMgr::activeMonsterList().size() == 2; }, 10)) << "the limit still holds";
}

TEST(Rest, TheWindowShowsTheCurrentPriceOfSkippingARest) {
    CreatureScene scene;
    scene.Load(HomeWith({0, 0}));
    PutToBed(1);
    UIMgr::ShowUI("SkipTimeUI", Ref(&House()));
    const auto* window = UIMgr::GetUI<SkipTimeUICtrl>("SkipTimeUI");
    const std::string whole = window->gemButton->price->Text();
    scene.Skip(kRestSeconds * 0.5);
    scene.Run(1);
    // Half the rest is over, so skipping it must cost less than at the start. The window has to
    // follow the price while it is open.
    EXPECT_NE(window->gemButton->price->Text(), whole);
    EXPECT_EQ(window->gemButton->price->Text(), std::to_string(House().CalculateSkipSleepTimeGem(1)));
    PutToBed(2);
    scene.Run(1);
    EXPECT_EQ(window->gemButton->price->Text(), std::to_string(House().CalculateSkipSleepTimeGem(2)));

    PlayerModel::Data().SetCurrentGem(100);
    // The window is given one frame to show the price for one creature. No frame runs after the
    // limit is raised, so the player still sees the old price on the button.
    scene.SetLimit(1);
    scene.Run(1);
    scene.SetLimit(30);  // the price rises, because both creatures now have room outside
    const int price = House().CalculateSkipSleepTimeGem(2);
    // The first click takes no gems and just shows the new price. The second one is made with that
    // price in view and pays it.
    window->gemButton->clicked();
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 100) << "the player has not seen the new price";
    EXPECT_EQ(window->gemButton->price->Text(), std::to_string(price));
    window->gemButton->clicked();
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 100 - price);
}

TEST(Rest, SkippingCostsByTimeAndWakesCreaturesThatHaveRoom) {
    CreatureScene scene;
    scene.SetLimit(2);
    // The first rest has 100.5 seconds left and there is room for two creatures, so the player
    // pays for the rest of this one and a whole second one.
    scene.Load(HomeWith({0, 0, 0}, scene.kStart + 100'500));
    ConstValueMgr::Response_InitializeConstValue();
    PlayerModel::Data().SetCurrentGem(20);
    scene.TakeSent();
    House().RequestServer_SkipSleepTime();

    // 400.5 / 240 is about 1.67, which makes 2 gems.
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 20 - 2);  // (100.5 + 300) seconds at 240 seconds per gem, rounded up
    EXPECT_THAT(Sleepers(), ElementsAre(3));
    // A rest that was paid for gives three points more than a full one.
    EXPECT_EQ(scene.Creature(1).CurrentAP(), kSpiritPoints + 3);
    const auto reports = scene.TakeSent<GameProto::Monster_exit_home_event>(CmdProto::MonsterExitHome);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].diamond_count(), 2u);
    EXPECT_EQ(reports[0].monster_list_size(), 2);
    // The remaining sleeper begins a full rest at the moment of payment and not at the end that
    // was saved.
    EXPECT_EQ(reports[0].timestamp(), TimerMgr::GetMillisecond() + kRest);
    // At least one creature can be woken, even if there is no room outside.
    EXPECT_EQ(House().GetSkipTimeRecoverMonsters().size(), 1u);
}

TEST(Rest, RestsThatEndedWhileThePlayerWasAwayWakeCreatures) {
    struct Case {
        int sleepers, limit;
        // How long ago the saved rest ended, in milliseconds. A negative value means that it is
        // still running.
        std::int64_t overFor;
        int tired, outside;
        // The current rest ends this many milliseconds after the saved one; empty if no rest is running.
        std::optional<std::int64_t> nextEnd;
    };
    // In the third case two and a half rests have passed since the saved end. Rests ended 0, 1 and
    // 2 rests after it, so three of five creatures are awake and the fourth wakes at 3. In the
    // fourth case all three are rested, but the limit lets two out, and no timer is left. The last
    // case checks the exact moment of the end, which already counts as over.
    const Case cases[] = {
        {3, 30, -60'000, 3, 0, 0},       {3, 30, kRest * 5 / 2, 0, 3, {}}, {5, 30, kRest * 5 / 2, 2, 3, 3 * kRest},
        {3, 2, kRest * 5 / 2, 0, 2, {}}, {2, 30, 0, 1, 1, kRest},
    };
    CreatureScene scene;
    for (const Case& each : cases) {
        SCOPED_TRACE(&each - cases);
        scene.SetLimit(each.limit);
        // The scene is shared and its clock moves on with every case, so the end is worked out
        // from the current time.
        const std::int64_t end = TimerMgr::GetMillisecond() - each.overFor;
        scene.Load(HomeWith(std::vector(static_cast<std::size_t>(each.sleepers), 0), end));
        scene.Run(2);
        EXPECT_EQ(CountTired(), each.tired);
        EXPECT_EQ(std::ssize(MapMgr::activeMonsterList()), each.outside);
        EXPECT_EQ(std::ssize(MapMgr::sleepMonsterList()), each.sleepers - each.outside);
        EXPECT_EQ(House().SleepTimeMillisecond(), each.nextEnd ? end + *each.nextEnd : -1);
        // The mark must stay on a rested creature that found no room outside.
        for (int id = 1; id <= each.sleepers; ++id) EXPECT_EQ(IsMarkedAtHome(id), scene.StateOf(id) == Sleeping);

        int reported = 0;
        for (const auto& report : scene.TakeSent<GameProto::Monster_exit_home_event>(CmdProto::MonsterExitHome)) {
            for (const auto& change : report.monster_list()) {
                ++reported;
                // The flag tells whether the creature has left the house or was merely restored
                // inside.
                EXPECT_EQ(change.flag(), scene.StateOf(static_cast<int>(change.identity().only_id())) != Sleeping);
            }
        }
        // Each rested creature is reported once, including those that stay in. With three rested
        // and a limit of 2, there are three entries, one of them without the flag.
        EXPECT_EQ(reported, each.sleepers - each.tired);
    }
}

TEST(Rest, AMergeTakesSleepersOutOfTheirHouse) {
    CreatureScene scene;
    scene.Load(HomeWith({0, 0, 0, 0}, scene.kStart + kRest));
    scene.TakeSent();
    const std::vector<MapObject*> group{&scene.Creature(1), &scene.Creature(2), &scene.Creature(3)};
    // The sleepers have to leave the house before the merge uses them up, or the house would keep
    // creatures that no longer exist.
    CallAway(group);
    MonsterIllustrationMsgModel::StartMergeMonster(group);
    EXPECT_THAT(Sleepers(), ElementsAre(4));
    EXPECT_EQ(House().ShownSleepSlider()->sleepingCountText->Text().substr(0, 3), "(1)");
    // The running rest passes to creature 4, which now is first in line. It waits for less than
    // five minutes and not for the rests of those who left.
    EXPECT_EQ(House().ShownSleepSlider()->sleepingTimeText->Object().Get<Label>()->Text(), "00:04:59");
    const auto reports = scene.TakeSent<GameProto::Monster_exit_home_event>(CmdProto::MonsterExitHome);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].monster_list_size(), 3);
    scene.RunSeconds(3);
    // Three creatures have become one, and creature 4 is still there.
    EXPECT_EQ(MonsterMgr::AllMonsterCount(), 2);
    EXPECT_EQ(MapMgr::activeMonsterList().size(), 1u) << "the new creature is outside";

    CallAway({&scene.Creature(4)});
    EXPECT_FALSE(House().HaveSleepTimer() || House().ShownSleepSlider()) << "nobody sleeps any more";
}

TEST(Rest, ACreatureOnItsWayOutCanBeSoldOnlyOnce) {
    CreatureScene scene;
    scene.Load(HomeWith({0, 0}, scene.kStart + kRest));
    MapObject& sold = scene.Creature(1);
    CallAway({&sold});
    // The creature is almost out when it is sold, so the end of its animation falls into the time
    // in which it shrinks. That end normally makes it ready for a merge again, which here would
    // allow a second sale.
    scene.RunSeconds(1.8);
    ASSERT_EQ(sold.CurrentStatusName(), QuitHomeAnimation);
    ObjectRemoval::ShrinkAway(sold, &ObjectRemoval::Remove);
    scene.RunSeconds(0.3);
    ASSERT_NE(sold.CurrentStatusName(), QuitHomeAnimation);
    EXPECT_EQ(sold.CurrentMergeState(), MergeState::MergeAnimation) << "it is still shrinking";
}

TEST(Rest, AHouseWithoutATimerWakesItsCreatures) {
    CreatureScene scene;
    // An explicit -1 differs from leaving the argument out: the creatures are listed as sleepers,
    // but nothing would ever end their rest. Loading must report this and restore them.
    scene.Load(HomeWith({0, 0}, -1));
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(HasSubstr("without a rest")));
    EXPECT_EQ(CountTired(), 0);
}

TEST(Rest, CreaturesAsleepAtHomeAreStillMarkedOnOtherMaps) {
    CreatureScene scene;
    scene.Load(HomeWith({0}, scene.kStart + kRest));
    scene.Load(TestMap::Lawn(3, 3), GameState::LevelModel);
    EXPECT_TRUE(IsMarkedAtHome(1));
    // No expectation follows, because going past the end of the rest without a failure is the
    // test.
    scene.Skip(2 * kRestSeconds);  // the house's timer must not run on another map
}

TEST(Rest, ARemovedHouseReleasesAllItsCreatures) {
    CreatureScene scene;
    scene.Load(HomeWith({0, 0}));
    PutToBed(1);
    scene.Send(scene.Creature(2), House());
    // Five frames bring creature 2 into its entering animation while creature 1 already sleeps, so
    // the removal has to release both kinds.
    scene.Run(5);
    ASSERT_EQ(scene.StateOf(2), EnterHomeAnimation);
    MapMgr::RemoveMapObjectEntity(House());
    scene.RunSeconds(2.2);
    for (const MapObject* creature : MonsterMgr::AllMapMonsterList()) {
        EXPECT_TRUE(creature->Object().IsActive() && creature->IsCanBeSelected());
        // The interrupted animation must not leave a creature squeezed.
        EXPECT_FLOAT_EQ(creature->Object().LocalScale().y, 1);
    }
    EXPECT_EQ(MapMgr::activeMonsterList().size(), 2u);
}

TEST(Rest, CreaturesWakeIfAnOutpostsRestEndedBeforeTheReply) {
    CreatureScene scene;
    scene.Load(OutpostWith({7}, 1), GameState::AnniversaryScene);
    // The creature loses its last point first, and then the end of its rest arrives, already three
    // seconds in the past. It must wake at once and ask the server for its points, without a
    // slider that nobody would remove.
    scene.Creature(7).SetAnniversaryAP(0);
    House().CheckOpenSleepTimer(TimerMgr::GetMillisecond() - 3000);
    scene.Run(2);
    EXPECT_EQ(scene.Creature(7).AnniversaryAP(), kSpiritPoints);
    EXPECT_FALSE(House().ShownSleepSlider());
    const auto requests =
        scene.TakeSent<GameProto::Anniversary_monster_restore_ap_event>(CmdProto::AnniversaryCmdMonsterRestoreAp);
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_THAT(requests[0].only_id_list(), ElementsAre(7u));
}

TEST(Rest, SeveralCreaturesOfAnOutpostWakeAfterALongAbsence) {
    CreatureScene scene;
    PlayerModel::Data().SetCurrentGem(20);
    const std::int64_t firstEnd = scene.kStart + kRest;
    scene.Load(OutpostWith({7, 8, 9}, 0, firstEnd), GameState::AnniversaryScene);
    scene.TakeSent();
    const int rest = Outpost::OUTPOST_RESET_TIME();
    // Creature 7 wakes at `firstEnd`, and 8 and 9 follow one outpost rest apart. That time is in
    // seconds, so two rests are `2'000 * rest` milliseconds.
    const std::int64_t lastEnd = firstEnd + 2'000 * rest;
    // Goes 10 seconds past the end of the second rest. Creatures 7 and 8 must be restored by one
    // common request, while 9 sleeps on.
    scene.Skip(kRestSeconds + rest + 10);
    scene.Run(2);
    EXPECT_THAT(Sleepers(), ElementsAre(9));
    EXPECT_EQ(House().SleepTimeMillisecond(), lastEnd);
    const auto requests =
        scene.TakeSent<GameProto::Anniversary_monster_restore_ap_event>(CmdProto::AnniversaryCmdMonsterRestoreAp);
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_THAT(requests[0].only_id_list(), ElementsAre(7u, 8u));

    House().RequestServer_SkipSleepTime();
    const auto skips =
        scene.TakeSent<GameProto::Anniversary_skip_rest_time_event>(CmdProto::AnniversaryCmdSkipRestTime);
    ASSERT_EQ(skips.size(), 1u);
    EXPECT_EQ(skips[0].coord().x(), unsigned{kHouseCell.x});
    // The message must name exactly the gems that were taken from the 20.
    EXPECT_EQ(skips[0].diamond(), 20u - PlayerModel::Data().CurrentGem());
    // The skip has already restored the last creature. A reply that arrives after it must not
    // start a rest for nobody.
    House().CheckOpenSleepTimer(lastEnd);  // the late reply to a harvest
    EXPECT_FALSE(House().ShownSleepSlider()) << "nobody is tired any more";
}

TEST(Rest, CreaturesLeaveAnOutpostWhoseRestWasNotSaved) {
    CreatureScene scene;
    // The creatures are tired, but no end of a rest was saved. Without special treatment they
    // would stay in the outpost for ever.
    scene.Load(OutpostWith({7, 8}, 0), GameState::AnniversaryScene);
    scene.RunSeconds(3);
    EXPECT_THAT(Sleepers(), IsEmpty());
    EXPECT_EQ(CountTired(), 0);
}

TEST(Population, KeepsTheNumberOfCreaturesOutsideWithinTheLimit) {
    CreatureScene scene;
    scene.SetLimit(2);
    scene.Load(HomeWith({5, 5, 5, 5}));
    // No creature is tired. Two of the four go inside because of the limit alone, and therefore no
    // timer may run.
    ASSERT_TRUE(scene.RunUntil([] { return Sleepers().size() == 2; }, 3));
    EXPECT_THAT(Sleepers(), testing::UnorderedElementsAre(1, 2));
    EXPECT_FALSE(House().HaveSleepTimer());

    // A tap on the house calls the last creature out. Another one goes in instead, but not the one that the player
    // holds.
    const int last = Sleepers().back();
    const auto reportedOut = [&] {
        std::vector<unsigned> ids;
        for (const auto& report : scene.TakeSent<GameProto::Monster_exit_home_event>(CmdProto::MonsterExitHome)) {
            for (const auto& change : report.monster_list()) ids.push_back(change.identity().only_id());
        }
        return ids;
    };
    // Throws away the reports made so far, so that the next call returns just those of the tap.
    reportedOut();
    // Creature 3 is held and the last one has just been called out, which leaves creature 4 to
    // take the free bed.
    scene.Creature(3).SetIsSelected(true);
    House().ClickSleepBuilding();
    EXPECT_THAT(reportedOut(), ElementsAre(last));
    EXPECT_EQ(scene.StateOf(last), QuitHomeAnimation);
    EXPECT_FALSE(IsMarkedAtHome(last));
    ASSERT_TRUE(scene.RunUntil([&] { return scene.StateOf(4) == Sleeping; }, 10));

    // When a creature gets tired and goes to sleep, a rested one comes out in its place.
    scene.Creature(last).SetCurrentAP(0);
    ASSERT_TRUE(scene.RunUntil([&] { return scene.StateOf(last) == Sleeping; }));
    scene.Run(2);
    // If 2 was the last one in, the house went from 1, 2 to 1, 4. Now 1 comes out because it is
    // rested, and 2 lies down behind 4.
    EXPECT_THAT(Sleepers(), ElementsAre(4, last));
    EXPECT_EQ(reportedOut().size(), 1u);
    EXPECT_EQ(MapMgr::activeMonsterList().size(), 2u);
}

TEST(Rest, ACreatureIsVisibleAfterLosingTheSkinItSleptIn) {
    CreatureScene scene;
    // The map is kept because it is loaded twice. The second load brings back the saved creature,
    // which does not have the new skin.
    const TestMap home = TestMap::Lawn(6, 6).With(kHouseCell, kHouse).With(SavedCreature(1, 1, 50102));
    scene.Load(home);
    MonsterMgr::RefreshMonsterSkin(501, 5011);
    PutToBed(1);
    scene.Load(home);
    EXPECT_EQ(scene.Creature(1).CurrentSkinId(), 5010);
    // `w` is the opacity. A creature that faded out on its way to bed must be fully visible in its
    // former skin.
    EXPECT_EQ(scene.Creature(1).MeshRender()->GetValue("_Color").w, 1);
}
