/*
 * Plays harvest work through on a test board: a creature is ordered to an object, works there
 * until its time is up, carries the yield and lays it down on a cell or into a ball. Most tests
 * set the harvest row first, then load a map, place creatures and move time forward. They check
 * two sides, the state of the objects and the messages sent to the server, because both must tell
 * the same story. The raid and anniversary tests repeat the work in other game states, where
 * stock, energy and messages follow different rules.
 */
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "core/text/l10n_mgr.h"
#include "engine/text/label.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "game/alliance_task.h"
#include "game/music.h"
#include "map/board/map_index.h"
#include "map/objects/producers/collect_mgr.h"
#include "map/objects/producers/collect_progressbar.h"
#include "map/objects/producers/producer_scene.h"
#include "protocol/messages.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/pools/component_pool.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Harvesting : public ProducerScene {
protected:
    // The flag is global, and GoogleTest builds a new fixture for each test, so it is reset here
    // before each test body runs.
    Harvesting() { GlobalVariable::AutoCollect = false; }

    static bool IsHeard() { return IsWorkHeard(&SoundMgr::collectSoundPlayer); }

    // Replaces the herb's harvest row. Tests call it before `Load`, so that the herbs on the board
    // are made from the new row. `count` is the full stock, `cooldown` the seconds until one
    // harvest grows back, and `time` the work before a creature's rate is applied: at the 0.8 set
    // in `Train`, 10 seconds become 8. With `vanishes`, the last harvest takes the object away.
    static void SetHerb(int count, int workers = 1, bool vanishes = false) {
        HarvestEventData row;
        row.harvestAtSameTime = workers;
        row.outputItems = Always(kCrystal);
        row.time = 10, row.cooldown = 60, row.count = count, row.noCountDestroy = vanishes;
        SetRow(TableDataMgr::HarvestEventDataTable(), kHerb, row);
    }
    static MapObject& Creature(Point cell) {
        MapObject& creature = MapMgr::AddMapObjectOnPosition(cell, kCreature);
        Train(creature, 0);
        return creature;
    }
    // The edit changes the row in the table, and only then is the row handed to the creature, so
    // the order of the two steps matters. A test may train a creature again: the raider gets a
    // crit rate of 0 from `Creature` and a higher one afterwards.
    static void Train(MapObject& creature, int critRate) {
        const auto row = TableDataMgr::GetSingleMonsterAttributesData(kCreature);
        Edit(row).collectRate = 0.8f, Edit(row).collectCritRate = critRate;
        creature.InitializeCollectData(*row);
    }
    /// Creates a creature that begins to harvest the object at once.
    static MapObject& Worker(MapObject& target) {
        // Placed on the target's own cell, the creature has no way to walk, which is why `Run(2)`
        // is enough to reach `Collecting`.
        MapObject& creature = Creature(target.StaticPos());
        creature.SpecifiedTargetObject(&target);
        Run(2);
        EXPECT_EQ(creature.CurrentStatusName(), StatusName::Collecting);
        return creature;
    }
    // Covers the home map's message only; the anniversary map sends another type. Taking also
    // empties the list, so a later call returns just what was sent since.
    std::vector<GameProto::Monster_collect_event> TakeHarvests() {
        return TakeSent<GameProto::Monster_collect_event>(CmdProto::MonsterCollect);
    }
};

// Follows one harvest through all its stages. The herb goes from `CollectTarget` while the
// creature walks to `CollectMonsterFull` while it works, and back to `None`. With room for one
// worker, the herb already refuses others during the walk, so two creatures can't set out for the
// same place.
TEST_F(Harvesting, ACreatureWalksToAnObjectHarvestsItAndPlacesTheYield) {
    SetHerb(3);
    Load(TestMap::Lawn(9, 9).With({5, 5}, kHerb));
    const auto& allianceTask = BeginAllianceTask(TaskType::AnyCollect, 9);
    MapObject &herb = *At(5, 5), &creature = Creature({1, 1});
    const int points = creature.CurrentAP();
    herb.FindOneMonsterCollect();
    EXPECT_EQ(herb.CurrentItemStatus(), ItemStatus::CollectTarget);
    EXPECT_EQ(herb.CanCollected(), CanNoBeCollectedReasonEnum::MonsterFull);
    // The limit of 900 frames keeps a creature that never arrives from hanging the test; the
    // checks below then fail instead.
    for (int frame = 0; frame < 900 && creature.CurrentStatusName() != StatusName::Collecting; ++frame) RunFrame();
    EXPECT_EQ(herb.CurrentItemStatus(), ItemStatus::CollectMonsterFull);
    EXPECT_TRUE(IsHeard());
    MapObject& other = Creature({8, 8});
    other.SetIsSelected(true);
    other.SetIsSelected(false);
    EXPECT_TRUE(IsHeard()) << "the player has tapped another creature, but this one is still at work";

    // Counted during the work, so that the comparison after the harvest shows an effect has gone.
    const int effects = VFXMgr::LiveCount();
    // The work takes 10 * 0.8 = 8 seconds. After 7.8 the bar stands at 7.8 / 8 = 0.975 and nothing
    // has been sent; the next 0.4 seconds pass the end.
    RunSeconds(7.8);
    const auto& bars = MapMgr::collectProgressbarPool();
    ASSERT_EQ(bars.GetOutPoolList().size(), 1u);
    EXPECT_TRUE(bars.GetOutPoolList()[0]->IsOn());
    EXPECT_NEAR(bars.GetOutPoolList()[0]->slider->Value(), 0.98, 0.02);
    EXPECT_THAT(TakeHarvests(), IsEmpty());
    RunSeconds(0.4);
    EXPECT_THAT(bars.GetOutPoolList(), IsEmpty());
    EXPECT_LT(VFXMgr::LiveCount(), effects) << "the herb is no longer marked";
    const auto harvests = TakeHarvests();
    ASSERT_EQ(harvests.size(), 1u);
    EXPECT_EQ(harvests[0].mount_id(), kCrystal);
    // Two of three harvests are left, so the herb is reported as changed, not as removed from its
    // cell.
    EXPECT_EQ(harvests[0].remove_coord_size(), 0);
    EXPECT_EQ(harvests[0].target_object(0).object().left_collect_count(), 2);
    EXPECT_EQ(creature.CurrentAP(), points - 1);
    EXPECT_EQ(allianceTask.CurrentCount(), 1);
    EXPECT_EQ(herb.CurrentItemStatus(), ItemStatus::None);
    EXPECT_EQ(DataConvert::ToMapObjectGameData(creature)->object_list.at(0)->id, kCrystal);

    // Going idle is what makes the creature lay its yield down. The cell named in the message must
    // hold the crystal on the board too.
    creature.SwitchStatusToIdle();
    const auto laid = TakeSent<GameProto::Monster_lay_down_event>(CmdProto::MonsterLayDown);
    ASSERT_EQ(laid.size(), 1u);
    EXPECT_EQ(IdAt(laid[0].add_object(0).coord().x(), laid[0].add_object(0).coord().y()), kCrystal);
    EXPECT_EQ(creature.CarriedArticleId(), 0);
    EXPECT_FALSE(IsHeard());
}

// Objects are reused across maps, so closing a map in the middle of a harvest has to clear the
// herb's status and stop the sound. Otherwise the next map would start with a herb that seems
// taken.
TEST_F(Harvesting, AnObjectHarvestedWhenItsMapClosesIsFreeOnTheNextMap) {
    SetHerb(3);
    Load(TestMap::Lawn(3, 3).With({1, 1}, kHerb));
    MapObject* herb = At(1, 1);
    Worker(*herb);
    Load(TestMap::Lawn(3, 3).With({1, 1}, kHerb));
    ASSERT_EQ(At(1, 1), herb) << "it comes from the pool";
    EXPECT_EQ(herb->CurrentItemStatus(), ItemStatus::None);
    EXPECT_FALSE(IsHeard());
}

TEST_F(Harvesting, HarvestsGrowBackOneAtATime) {
    SetHerb(5);
    MapObjectGameData record(kHerb);
    record.left_collect_count = 2, record.collect_recharge_time = 20;
    Load(TestMap::Lawn(3, 3).With({0, 0}, kHerb).With(record));
    // Each pair is the seconds to skip and the stock expected afterwards. The saved 20 seconds end
    // in the second step (19 + 1), and from then on a harvest returns every 60 seconds. The last
    // step shows that growth stops at the full stock of 5, which also sends no further report.
    for (const auto& [seconds, harvests] : {std::pair{19, 2}, {1, 3}, {59, 3}, {1, 4}, {60, 5}, {60, 5}}) {
        Skip(seconds);
        EXPECT_EQ(At(0, 0)->CurrentCollectMount(), harvests);
    }
    std::vector<int> reported;
    for (const auto& report : TakeReports()) reported.push_back(report.add_object(0).object().left_collect_count());
    EXPECT_THAT(reported, ElementsAre(3, 4, 5)) << "the server must know them after a restart";
}

TEST_F(Harvesting, TheLastHarvestRemovesTheObjectAndFreesItsOtherWorkers) {
    SetHerb(1, 2, true);
    Load(TestMap::Lawn(9, 9).With({5, 5}, kHerb));
    Worker(*At(5, 5));
    RunSeconds(1);
    MapObject& second = Worker(*At(5, 5));
    // The first worker ends at 8 seconds, the second would end at about 9, and 9.5 have passed by
    // now. One harvest in the list therefore means that the second was stopped, not that it was
    // still busy.
    RunSeconds(8.5);
    const auto harvests = TakeHarvests();
    ASSERT_EQ(harvests.size(), 1u);
    EXPECT_EQ(harvests[0].target_object_size(), 0);
    EXPECT_EQ(harvests[0].remove_coord(0).x(), 5u);
    EXPECT_EQ(At(5, 5), nullptr);
    EXPECT_EQ(second.CarriedArticleId(), 0);
    EXPECT_THAT(CollectMgr::allCollectData(), IsEmpty());
}

// The work is broken off at 7 of 8 seconds, and the 1.5 seconds that follow would have completed
// it. The far corner keeps the creature walking for the checks. Turning back must also release the
// second herb, which was reserved but never reached.
TEST_F(Harvesting, ANewOrderEndsTheCurrentWork) {
    SetHerb(3);
    Load(TestMap::Lawn(30, 30).With({0, 0}, kHerb).With({29, 29}, kHerb));
    MapObject& creature = Worker(*At(0, 0));
    Skip(7);
    creature.SpecifiedTargetObject(At(29, 29));
    RunSeconds(1.5);
    EXPECT_EQ(creature.CurrentStatusName(), StatusName::MoveToCollect);
    EXPECT_EQ(At(0, 0)->CurrentItemStatus(), ItemStatus::None);
    EXPECT_THAT(TakeHarvests(), IsEmpty());

    creature.SpecifiedTargetObject(At(0, 0));
    EXPECT_EQ(At(29, 29)->CurrentItemStatus(), ItemStatus::None);
}

// The yield is put on the creature directly, so no herb is needed. The target cell is free when
// the creature sets out and is filled during the walk; the creature then stops with the crystal
// still in its hands, so the yield isn't lost.
TEST_F(Harvesting, ACreatureKeepsTheYieldIfItsTargetCellIsOccupiedMeanwhile) {
    Load(TestMap::Lawn(9, 9));
    MapObject& creature = Creature({1, 1});
    creature.CollectMountingObject(TableDataMgr::GetSingleMapObjectData(kCrystal));
    creature.SpecifiedTargetObject(Cell(7, 7).Vegetation());
    ASSERT_EQ(creature.CurrentStatusName(), StatusName::Transport);
    Put({7, 7}, kSprout);
    for (int frame = 0; frame < 900 && creature.CurrentStatusName() == StatusName::Transport; ++frame) RunFrame();
    EXPECT_EQ(creature.CurrentStatusName(), StatusName::Idle);
    EXPECT_EQ(creature.CarriedArticleId(), kCrystal);
    creature.SetIsSelected(true);
    EXPECT_EQ(creature.CarriedArticleId(), 0) << "it lays the crystal down when the player taps it";
}

// Both places are taken, and the first worker is a second ahead. The dropped creature takes the
// place of the one with less work done, so the least progress is lost.
TEST_F(Harvesting, ACreatureDroppedOnABusyObjectReplacesTheSlowestWorker) {
    SetHerb(5, 2);
    Load(TestMap::Lawn(9, 9).With({5, 5}, kHerb));
    MapObject &herb = *At(5, 5), &first = Worker(herb);
    RunSeconds(1);
    MapObject &second = Worker(herb), &dropped = Creature({1, 1});
    dropped.DragEnd(MapMgr::GetWorldPosByPointCenter({5, 5}));
    EXPECT_EQ(dropped.TargetObject(), &herb);
    EXPECT_EQ(first.CurrentStatusName(), StatusName::Collecting);
    EXPECT_EQ(second.CurrentStatusName(), StatusName::Idle);
}

TEST_F(Harvesting, PausingTheBoardPausesAllWork) {
    SetHerb(3, 2);
    Load(TestMap::Lawn(30, 30).With({0, 0}, kHerb));
    MapObject &herb = *At(0, 0), &walking = Creature({29, 29});
    walking.SpecifiedTargetObject(&herb);
    MapObject& working = Worker(herb);
    // 5 seconds are worked before the pause, and the 100 paused seconds must not count. After it,
    // 2.5 seconds make 7.5 of 8, which is too early, and 0.5 more complete the harvest. The
    // walking creature is paused as well, so there is just one yield.
    Skip(5);
    for (MapObject* each : {&herb, &working, &walking}) each->MapObejctTimeout(true);
    Skip(100);
    for (MapObject* each : {&herb, &working, &walking}) each->MapObejctTimeRecovery(true);
    Skip(2.5);
    EXPECT_THAT(TakeHarvests(), IsEmpty());
    Skip(0.5);
    EXPECT_EQ(TakeHarvests().size(), 1u);
    EXPECT_EQ(working.CarriedArticleId(), kCrystal);
}

TEST_F(Harvesting, AYieldWithoutAFreeCellGoesIntoABallUpToTheLimit) {
    SetHerb(3);
    Load(TestMap::Lawn(1, 1).With({0, 0}, kHerb));
    MapObject& creature = Creature({0, 0});
    const int limit = std::stoi(TableDataMgr::GetSingleClientValueData(102)->value);
    EXPECT_GT(limit, GlobalVariable::MAX_COLLECT_BALL_COUNT_FOR_BASECAMP)
        << "while creatures can be sent to harvest, their yields must find room";
    // The herb fills the only cell, so balls are the only way out for a yield. With the limit
    // reached, no creature is sent to harvest any more.
    for (int i = 0; i < limit; ++i) TrophyBallMgr::AddTrophyBallDataToBasecamp(kCrystal);
    const auto toast = [] { return CommonObjectMgr::ThirdLevelTip()->text->Text(); };
    At(0, 0)->FindOneMonsterCollect();
    EXPECT_EQ(toast(), L10NMgr::GetText(22900017)) << "the garden is full";
    EXPECT_EQ(creature.TargetObject(), nullptr);
    // A creature may already carry a yield when the limit is reached. The first one still becomes
    // a ball, one above the limit; the second adds none and opens the error window. The creature's
    // hands are empty after both.
    for (const int balls : {1, 0}) {
        creature.CollectMountingObject(TableDataMgr::GetSingleMapObjectData(kCrystal));
        creature.UnloadingCollectObject(creature.Object().Position());
        const auto laid = TakeSent<GameProto::Monster_lay_down_event>(CmdProto::MonsterLayDown);
        ASSERT_EQ(laid.size(), 1u);
        EXPECT_EQ(laid[0].add_floating_size(), balls);
        EXPECT_EQ(toast(), L10NMgr::GetText(22900029)) << "the player is warned of too many balls";
        EXPECT_EQ(UIMgr::IsOpen("NetErrorUI"), balls == 0);
        EXPECT_EQ(creature.CarriedArticleId(), 0);
    }

    MapIndex::CurrentChapterIndex = TrophyBallMgr::kAnniversaryMap;
    Load(TestMap::Lawn(1, 1).With({0, 0}, kHerb), GameState::AnniversaryScene);
    MapObject& away = Creature({0, 0});
    away.CollectMountingObject(TableDataMgr::GetSingleMapObjectData(kCrystal));
    away.UnloadingCollectObject(away.Object().Position());
    EXPECT_EQ(TrophyBallMgr::AnniversaryBallCount(), 1) << "balls on the home map don't count here";
}

// The herb has one harvest left and would vanish with it at home, yet it must outlast two rounds
// of raiding. It has two places, but a single raider fills it. Of the two rounds only one gives
// loot, and the raider carries nothing and sends nothing.
TEST_F(Harvesting, ARaiderNeverExhaustsAnObjectAndTakesNothingInBattle) {
    SetHerb(1, 2, true);
    Load(TestMap::Lawn(9, 9).With({5, 5}, kHerb), GameState::PlunderMode);
    MapObject &herb = *At(5, 5), &raider = Creature({5, 5});
    Train(raider, 10'001);
    std::vector<std::tuple<int, int, Point>> loot;
    raider.Event_CollectSuccess.Add([&](int, int id, int times, Point cell) { loot.emplace_back(id, times, cell); });
    // Drops what loading the map may have sent, so that the last check covers the raid alone.
    TakeSent();
    using enum PlunderInProgressUIState;
    for (const auto period : {SafetyPeriod, BattlePeriod}) {
        raider.SpecifiedTargetObject(&herb);
        PlunderInProgressModel::PlunderProgressState = period;
        Run(2);
        EXPECT_EQ(herb.CanCollected(), CanNoBeCollectedReasonEnum::MonsterFull) << "one raider at a time";
        Skip(8);
    }
    EXPECT_THAT(loot, ElementsAre(std::tuple(kCrystal, 2, Point(5, 5))));
    EXPECT_EQ(At(5, 5), &herb);
    EXPECT_EQ(raider.CarriedArticleId(), 0);
    EXPECT_THAT(TakeSent(), IsEmpty());
}

// The harvest costs one point of the anniversary energy, 3 to 2, and leaves the home energy alone.
// The carried crystal is saved in `anniversaryMountId`, where the home map uses `object_list`.
TEST_F(Harvesting, TheAnniversaryMapUsesItsOwnEnergyAndReports) {
    SetHerb(3);
    Load(TestMap::Lawn(9, 9).With({5, 5}, kHerb), GameState::AnniversaryScene);
    MapObject& creature = Worker(*At(5, 5));
    creature.SetAnniversaryAP(3);
    const int pointsAtHome = creature.CurrentAP();
    Skip(8);
    const auto harvests =
        TakeSent<GameProto::Anniversary_monster_collect_event>(CmdProto::AnniversaryCmdMonsterCollect);
    ASSERT_EQ(harvests.size(), 1u);
    EXPECT_EQ(harvests[0].target_object().object().left_collect_count(), 2);
    EXPECT_EQ(std::pair(creature.AnniversaryAP(), creature.CurrentAP()), std::pair(2, pointsAtHome));
    EXPECT_EQ(DataConvert::ToMapObjectGameData(creature)->anniversaryMountId, kCrystal);

    creature.SwitchStatusToIdle();
    const auto laid = TakeSent<GameProto::Anniversary_monster_lay_down_event>(CmdProto::AnniversaryCmdMonsterLayDown);
    ASSERT_EQ(laid.size(), 1u);
    EXPECT_EQ(laid[0].add_object().object().id(), static_cast<unsigned>(kCrystal));
}

}  // namespace
