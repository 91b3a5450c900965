/*
 * Follows map objects from creation out of table rows or saved records, through their looks,
 * steps, hints and animations, back to their pools. Tests load a small TestMap whose characters
 * set the state of each cell, place objects on it, let frames or seconds pass and read the result.
 * StateOf and Use belong together: one lists what could leak from one user of a pooled object to
 * the next, the other sets as much of that as it can. Pools, game state and table rows are shared,
 * so some tests change them and load a new map before going on.
 */
#include <gmock/gmock.h>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/running_game.h"
#include "engine/base/log.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/touch_box.h"
#include "engine/text/label.h"
#include "features/island/pieces/island_piece.h"
#include "map/board_scene.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/merge/merge_data.h"
#include "map/objects/object_steps.h"
#include "map/objects/producers/collect_ball.h"
#include "map/reports/data_convert.h"
#include "map/touch/click_to_collect_tip.h"
#include "map/touch/drag_object_mgr.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"

namespace {

constexpr int kCrystal = 10101, kPlain = 20701, kDew = 10301, kTree = 20601, kChest = 40701, kSpirit = 50102,
              kHerb = 20102;

class Objects : public testing::Test, public BoardScene {
protected:
    // Creatures are added at a position and not put on a cell as other objects are.
    static MapObject& Creature(Point cell) { return MapMgr::AddMapObjectOnPosition(cell, kSpirit); }
    // A tip can exist and yet be switched off, so both conditions count.
    static bool ShowsTip(const MapObject& object) { return object.Tip() && object.Tip()->IsOn(); }
};

TEST_F(Objects, EveryKindHasAPictureInsideItsTouchBoxAndReturnsToItsPool) {
    Load(TestMap::Lawn(4, 4), GameState::LevelModel);
    for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) {
        // Names the row in a failure, since one loop covers the whole table.
        SCOPED_TRACE(row->id);
        MapObject& object = MapMgr::GetInstanceById(row->id);
        EXPECT_EQ(object.Id(), row->id);
        ASSERT_TRUE(object.entityNode);
        // Some objects have an entity without a sprite; for them just the id and the effects are
        // checked.
        if (object.entitySprite) {
            EXPECT_NE(object.entitySprite->GetPicture(), LoadResource<Picture>("missing"));
            // The sprite's bounds are local to the entity, so the entity's initial offset is added
            // to get a point in the space of the touch box.
            const Vec2 middle = object.entityNodeInitPos.XY() + object.entitySprite->LocalBounds().Center();
            EXPECT_TRUE(object.Object().Get<TouchBox>()->Local().Contains(middle));
            EXPECT_GT(object.tipMountPosition->LocalPosition().y, middle.y);
        }
        // The count is taken before the effect starts and compared after recycling, so effects
        // that were already alive do not matter.
        const int effects = VFXMgr::LiveCount();
        VFXMgr::PlayMapChestUnlockedVFX(object);
        MapMgr::RecycleEntityForUIMapObject(object);
        EXPECT_EQ(VFXMgr::LiveCount(), effects) << "the next object would show this one's glow";
    }
}

/// Returns what an object's next user could notice, as texts.
std::vector<std::string> StateOf(MapObject& object) {
    // The saved record covers a large part of the state at once; the flags below add what it does
    // not show.
    const auto saved = DataConvert::ToMapObjectGameData(object);
    saved->delete_time = 0;                                  // changes with the clock
    if (object.IsFloatingObject()) saved->x = saved->y = 0;  // the next user places it
    const IslandPiece& piece = IslandPiece::Of(object);
    // A new field that can outlive its user belongs in this list, and Use should then give it a
    // value other than the default.
    const std::pair<const char*, bool> flags[] = {
        {"selected", object.IsSelected()},
        {"dragged", object.IsDraged()},
        {"hurries", object.IsDoubleClick()},
        {"obeys", object.IsPlayerOperate()},
        {"has a target", object.TargetObject() != nullptr},
        {"can be selected", object.IsCanBeSelected()},
        {"bought", object.MapObjectSourcesType() != MapObejctSourcesType::None},
        {"bridge", object.IsBridge()},
        {"turf", object.IsVegetation()},
        {"entity", object.IsEntity()},
        {"seal", object.IsSealLock()},
        {"hue", object.Hue() != 0},
        {"god's tip", object.ShouldShowGodTip()},
        {"tip", object.Tip() || object.ChapterTip()},
        {"sight", !object.DoublePFXList().empty()},
        {"health bar", object.HpSlider() || object.ShowHPSlider()},
        {"moves", IsTweening(object.Object())},
        {"purifier", object.IsPurifier() || object.PurifierIsStart()},
        {"stock", object.HasStock()},
        {"store", piece.HasStore()},
        {"all stars", piece.IsTopMapObject() || piece.MSUpgradeData() || piece.RuinFactoryData()},
        {"in a battle", object.IsFrameMapObject()},
        {"offer", object.OfferedData() || object.SpecialNeedDiamondCount() != 0},
        {"contents", object.TrophyBallData() || !object.IncludedObjectList().empty()},
        {"harvest rule", object.CollectAtSameTimeMount() != 0 || object.CollectAmountReachDestory()},
        {"tap rule", object.ClickOutPutCanDestroy()},
        {"crop", piece.PlantData() || piece.PlantAmount() != 0 || piece.PlantMaxAmount() != 0},
        {"ruin", piece.RuinsAmount() != 0 || piece.RuinsAmountMax() != 0},
        {"seat", piece.SeatAddCount() != 0},
    };
    // The enums are written as numbers with a word in front, so a mismatch tells which of the
    // three differs.
    std::vector<std::string> state{ToJson(*saved), "status " + TextOf(static_cast<int>(object.CurrentStatusName())),
                                   "work " + TextOf(static_cast<int>(object.CurrentItemStatus())),
                                   "merge " + TextOf(static_cast<int>(object.CurrentMergeState()))};
    // Flags that are false are left out, so a failed comparison shows the names of just those that
    // leaked.
    for (const auto& [name, isTrue] : flags) {
        if (isTrue) state.emplace_back(name);
    }
    return state;
}

/// Fills every part of the object's state.
void Use(MapObject& object) {
    // The values differ from the defaults, because a field left at its default could not show that
    // its reset is missing.
    MapObjectGameData record(object.Id());
    record.status = GameProto::MAP_OBJECT_STATUS_LOCK;
    record.only_id = 7, record.name = "Pip", record.actionPoints = 2, record.anniversaryAP = 3, record.placement = 1;
    // 31 sets the five sign bits 1, 2, 4, 8 and 16 together.
    record.remain_amount = 5, record.taskID = 6, record.delete_time = 2'000'000'000, record.signState = 31;
    record.left_tap_count = 2, record.tap_max_mount = 3, record.tap_recharge_time = 100;
    record.left_collect_count = 2, record.collect_recharge_time = 200;
    record.left_spawn_count = 2, record.spawn_recharge_time = 300, record.dead_time = 400;
    record.shop_id = kCrystal, record.foundation_progress = 0.5f, record.sleep_TimeStamp = -1;
    record.stationed_List = {7}, record.slotUnlockList = {true};
    record.MSStarLevel = 2, record.MSExp = 3, record.MSAvailableCollected = 2, record.MSSeatCount = 2;
    record.msStoreDataList = {{kCrystal, 2}};
    // Carried objects are given to monsters alone.
    if (object.IsMonster()) record.object_list = {std::make_shared<MapObjectGameData>(kCrystal)};
    record.anniversaryMountId = kCrystal;
    object.InitializeGameData(record, false);

    // From here on, setters fill what the record does not carry.
    object.SetHue(9);
    object.SetIsBridge(true), object.SetIsVegetation(true), object.SetIsEntity(true), object.SetIsSealLock(true);
    object.SetMapObjectSourcesType(MapObejctSourcesType::ShopBuy);
    object.SetShouldShowGodTip(true);
    object.AddToStock({kCrystal, 1});
    object.SetIncludedObjectList({kCrystal});
    // Two steps, because StateOf reports being a purifier and having started as one flag, and both
    // have to be undone.
    object.SetIsPurifier(true), object.PurifierStart();
    object.ShowTipText("here", SenceTipEnum::Text), object.ShowChapterTip("here", SenceTipEnum::Text);
    object.ShowSight();
    object.CivilWarBindHpSlider();
    object.BindPolluteSlider(5);
    // The timer ends a second from now, so it is still running when the object is removed.
    if (object.HousesSleepers()) object.OpenSleepTimer(TimerMgr::GetMillisecond() + 1000);
    object.SetOfferedData(std::make_shared<MergeData>(kCrystal, GameProto::RANDOM_ACTION_MERGE_EXTRA_SPECIAL, 0));
    object.SetSpecialNeedDiamondCount(3);
    object.JoinFrameBattle();
    object.SetIsDraged(true);
    object.SetDoubleClickTag(true);
    object.SetIsCanBeSelected(false), object.SetAwaitsAnswer(true);
    // The tween lasts 100 seconds and is thus still moving the object at removal, which has to
    // stop it.
    TweenPosition(object.Object(), {1, 1, 0}, 100);
}

TEST_F(Objects, AReusedObjectEqualsANewOne) {
    // Both snapshots go through this function, so they are taken after the same reset and differ
    // only by what a former user left behind.
    const auto take = [](int id) -> MapObject& {
        MapObject& object = MapMgr::GetInstanceById(id);
        object.ResetMemberVariables();
        return object;
    };
    // The cycle is repeated on three kinds of map, as an object's state may depend on the game
    // state.
    for (const GameState map : {GameState::LevelModel, GameState::AnniversaryScene, GameState::MountainsSeas}) {
        Load(TestMap::Lawn(9, 9), map);
        for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) {
            SCOPED_TRACE(Format("{0} on map {1}", row->id, static_cast<int>(map)));
            MapObject& object = take(row->id);
            const std::vector<std::string> asNew = StateOf(object);
            // Returning the object lets the next request for the same id hand out this instance
            // again.
            MapMgr::RecycleEntityForUIMapObject(object);

            // Rows with detachGrid are placed at a position, the others on a cell.
            MapObject& used =
                row->detachGrid ? MapMgr::AddMapObjectOnPosition(Point(1, 1), row->id) : Put({1, 1}, row->id);
            // If the pool gave another instance, the comparison below would say nothing about
            // reuse, so the test stops here.
            ASSERT_EQ(&used, &object);
            Use(used);
            MapMgr::RemoveMapObjectEntity(used);
            ASSERT_EQ(StateOf(take(row->id)), asNew);
            // The object was taken once more for the comparison and has to go back before the next
            // row.
            MapMgr::RecycleEntityForUIMapObject(object);
        }
        // Tips, sliders and the other helpers that Use attached come from pools of their own and
        // must have gone back with their objects.
        EXPECT_THAT(MapMgr::clickToCollectTipPool().GetOutPoolList(), testing::IsEmpty());
        EXPECT_THAT(MapMgr::hpSliderPool().GetOutPoolList(), testing::IsEmpty());
        EXPECT_THAT(MapMgr::polluteSliderPool().GetOutPoolList(), testing::IsEmpty());
        EXPECT_THAT(MapMgr::sleepSliderPool().GetOutPoolList(), testing::IsEmpty());
        EXPECT_THAT(MapMgr::CollectBallPool().GetOutPoolList(), testing::IsEmpty());
        EXPECT_THAT(MapMgr::DoubleClickSightTipPool().GetOutPoolList(), testing::IsEmpty());
    }
}

TEST_F(Objects, OldRecordsGetTheirSignStateFromTheTables) {
    // Each expected state is a sum of bits: kDew has 1 + 2 + 16 = 19 and kTree 1 + 8 = 9.
    const struct {
        int id, expected;
    } cases[] = {{kPlain, 1}, {kDew, 1 | 2 | 16}, {20102, 1 | 4}, {kTree, 1 | 8}};
    for (const auto& [id, expected] : cases) {
        // signState is not set here, which is what makes the record an old one.
        MapObjectGameData record(id);
        record.x = record.y = 1, record.dead_time = 100, record.left_tap_count = 1;
        Load(TestMap::Lawn(4, 4).With({1, 1}, id).With(record));
        // The next line dereferences the object, so a wrong or empty cell has to end the test
        // first.
        ASSERT_EQ(IdAt(1, 1), id);
        EXPECT_EQ(At(1, 1)->MapObjectSignState(), expected) << id;
    }
}

TEST_F(Objects, ASavedCreatureKeepsItsPositionAndItsLoad) {
    MapObjectGameData record(kSpirit);
    // Positions are saved in thousandths: 12345 becomes 12.345 and -500 becomes -0.5.
    record.x = 12345, record.y = -500, record.only_id = 7, record.actionPoints = 2, record.name = "Pip";
    record.object_list.push_back(std::make_shared<MapObjectGameData>(kCrystal));
    // Create the creature as if a map were loading. A real load would move it, because all creatures start at the same
    // place.
    Load(TestMap::Lawn(12, 12));
    MapMgr::isMapInitializeLoading = true;
    MapMgr::CreateMapObject(kSpirit, 7).InitializeGameData(record, true);
    // The flag is static and would otherwise make the rest of the test count as loading.
    MapMgr::isMapInitializeLoading = false;
    ASSERT_EQ(MapMgr::activeMonsterList().size(), 1u);
    MapObject& creature = *MapMgr::activeMonsterList().front();
    // The tolerance allows for rounding when the saved integers become floats.
    EXPECT_LT(Distance(creature.Object().Position().XY(), {12.345f, -0.5f}), 0.001f);
    EXPECT_EQ(std::tuple(creature.MonsterOnlyId(), creature.CurrentAP(), creature.MonsterName()),
              std::tuple(7, 2, "Pip"));
    EXPECT_EQ(creature.CarriedArticleId(), kCrystal);

    // Clearing the map during a drag is the harder case, as the drag has to be ended as well.
    creature.SetIsDraged(true);
    MapMgr::ClearAllMapData();
    EXPECT_THAT(MapMgr::CollectBallPool().GetOutPoolList(), testing::IsEmpty());
    // The reference is still read after clearing, since the creature goes back to its pool and is
    // not destroyed.
    EXPECT_FALSE(creature.IsDraged() || creature.HasFloatingAnim() || creature.MonsterOnlyId());
}

TEST_F(Objects, NewCreaturesWearTheChosenSkinAndHaveItsPower) {
    Load(TestMap::Lawn(4, 4));
    MapObject& plain = Creature({1, 1});
    // The power is measured before a skin is chosen, as the base for the comparison below.
    const int power = plain.FightingValue();
    // The removed creature waits in the pool, so of the next two the first is a reused one and the
    // second is new.
    MapMgr::RemoveMapObjectEntity(plain);
    // Indexing skin_map is enough to create the entry for skin 5011; equip_map then selects that
    // skin for 501.
    GameProto::Monster_skin_data skins;
    (*skins.mutable_skin_map())[5011];
    (*skins.mutable_equip_map())[501] = 5011;
    MonsterSkinModel::Initialize(skins);
    MapObject &pooled = Creature({1, 1}), &created = Creature({2, 2});
    for (const MapObject* each : {&pooled, &created}) {
        EXPECT_EQ(each->CurrentSkinId(), 5011);
        // The skin adds a tenth. Multiplying before dividing keeps the integer result close: 105
        // would give 1155 / 10 = 115.
        EXPECT_EQ(each->FightingValue(), power * 11 / 10);
    }
}

TEST_F(Objects, NewChestsAreLockedExceptInChapters) {
    using namespace GameProto;
    for (const auto& [state, status] : {std::pair{GameState::MainSceneMode, MAP_OBJECT_STATUS_LOCK},
                                        {GameState::LevelModel, MAP_OBJECT_STATUS_NORMAl}}) {
        // The map is loaded anew in each round, because the state has to be set before the chest
        // is created.
        Load(TestMap::Lawn(3, 3), state);
        EXPECT_EQ(Put({1, 1}, kChest).MapObjectStatus(), status);
    }
}

TEST_F(Objects, TheirLookDependsOnTheStateOfTheirCell) {
    // The three cells hold the same object, so differences in look come from the cells: the first
    // is cured, the second is visible but not cured, the third hides its object.
    Load(TestMap{".1S"}.With({0, 0}, kPlain).With({1, 0}, kPlain).With({2, 0}, kPlain));
    // Collects visibility, touch and saturation so that two cells can be compared in one line.
    const auto look = [](int x) {
        const MapObject& object = *At(x, 0);
        return std::tuple(object.Object().IsActive(), object.Object().Get<TouchBox>()->IsEnabled(),
                          object.entitySprite->GetValue("_Saturation").x);
    };
    EXPECT_EQ(look(0), std::tuple(true, true, 1.0f));
    EXPECT_EQ(look(1), std::tuple(true, false, 0.2f));
    EXPECT_EQ(look(2), std::tuple(false, false, 1.0f));
    const auto green = [](int x) {
        return Cell(x, 0).vegetation->Object().GetBelow<Sprite>()->GetValue("_Saturation").x;
    };
    EXPECT_LT(green(1), green(0));
    // No frame runs before the checks, so the object and its turf have to follow the new status at
    // once.
    Cell(1, 0).SetStatus(MapGridState::UnlockAndCured);
    EXPECT_EQ(look(1), look(0));
    EXPECT_EQ(green(1), green(0));

    // On this map uncured land is marked by a separate bare patch, which has to vanish when the
    // cell is cured.
    Load(TestMap{".1"}, GameState::MountainsSeas);
    const auto isBare = [](int x) { return Cell(x, 0).vegetation->Object().Child("grass_Land")->IsActive(); };
    EXPECT_TRUE(!isBare(0) && isBare(1));
    Cell(1, 0).SetStatus(MapGridState::UnlockAndCured);
    EXPECT_FALSE(isBare(1)) << "the grass has grown back";

    TestMap meadow = TestMap::Lawn(2, 1);
    // The value 2 selects the turf whose picture names begin with "2_"; the untouched cell keeps
    // "1_".
    meadow.At({1, 0}).hasVegetation = 2;
    Load(meadow);
    const auto turf = [](int x) { return Cell(x, 0).vegetation->Object().GetBelow<Sprite>()->GetPicture()->Name(); };
    // The extra parentheses keep the comma between the braces from splitting the macro's argument.
    EXPECT_THAT((std::pair{turf(0), turf(1)}), testing::Pair(testing::StartsWith("1_"), testing::StartsWith("2_")));
}

TEST_F(Objects, ObjectsFadedOnTheIslandRegainTheirColours) {
    Load(TestMap::Lawn(2, 2));
    MapObject& object = Put({0, 0}, kPlain);
    // The state is switched after the object was placed, so the fading itself has to take the
    // island's way.
    GlobalVariable::SetGameState(GameState::MountainsSeas);
    object.SetMapObjectAlpa(0.6f);
    EXPECT_EQ(object.entitySprite->GetValue("_Lightness").x, 15);
    object.ClearObjectAttribute();
    // Clearing has to bring back the recolouring shade as well, or the object would stay in the
    // faded one.
    EXPECT_EQ(object.entitySprite->GetMaterial()->GetShade(), Shade::Recolour);
}

TEST_F(Objects, OnlyActiveObjectsAreUpdatedEachFrame) {
    Load(TestMap::Lawn(6, 6).With({0, 0}, kPlain).With({1, 0}, kDew).With({3, 3}, kTree));
    BoardScene::Run(2);
    // A plain object, a dew and a tree need no step, so a board full of them costs nothing here.
    EXPECT_EQ(ObjectSteps::CountStepped(), 0);
    MapObject& creature = Creature({1, 1});
    BoardScene::Run(10);
    EXPECT_EQ(ObjectSteps::CountStepped(), 1);
    // The idle timer serves as a clock: it grows only while the creature is stepped.
    const float thought = creature.IdleTimer();
    EXPECT_GT(thought, 0);

    // Two kinds of pause follow, a timeout and a reconnection, with 10 frames each. The timer must
    // be exactly the same afterwards.
    creature.MapObejctTimeout(true);
    BoardScene::Run(10);
    creature.MapObejctTimeRecovery(true);
    RunningGame::IsAutoReconnecting = true;
    BoardScene::Run(10);
    // The flag is static, so it has to be lowered before the creature can move again.
    RunningGame::IsAutoReconnecting = false;
    EXPECT_EQ(creature.IdleTimer(), thought);

    // A selected creature is in the player's hand and is left out of the steps.
    creature.SetIsSelected(true);
    BoardScene::Run(2);
    EXPECT_EQ(ObjectSteps::CountStepped(), 0);
    creature.SetIsSelected(false);
    // The target is 1.5 to the right and 1 deeper. If the depth counted, the distance would never
    // reach zero and the creature would go on walking.
    creature.SetTargetPos(creature.Object().Position() + Vec3{1.5f, 0, 1});
    RunSeconds(2.4);
    EXPECT_EQ(creature.CurrentStatusName(), StatusName::Idle)
        << "it has arrived, although the target has another depth";
    // It walked to the right, so its x scale is negative.
    EXPECT_EQ(creature.Object().LocalScale().x, -1);
}

TEST_F(Objects, SelectingACreatureDoesNotInterruptItsAttack) {
    Load(TestMap::Lawn(4, 4));
    MapObject& creature = Creature({1, 1});
    creature.SetIsDraged(true);
    EXPECT_EQ(creature.CurrentStatusName(), StatusName::Drag);
    EXPECT_TRUE(creature.IsPlayerOperate());
    // Deselecting also ends the drag and leads back to Idle.
    creature.SetIsSelected(false);
    EXPECT_EQ(creature.CurrentStatusName(), StatusName::Idle);

    // Selection, joining a battle, an animation event and an unknown status follow in turn, and
    // none of them may replace the attack.
    creature.SetCurrentStatus(StatusName::AttackAnimation);
    creature.SetIsSelected(true);
    creature.JoinFrameBattle();
    creature.skeletonAnimation->happened("shoot");
    // No status is registered under 27, so the switch is refused and logged; the failure is
    // collected below.
    creature.SwitchStatus(static_cast<StatusName>(27));
    EXPECT_EQ(creature.CurrentStatusName(), StatusName::AttackAnimation);
    EXPECT_TRUE(creature.IsSelected());
    EXPECT_THAT(TakeLoggedFailures(), testing::ElementsAre(testing::HasSubstr("要切换的状态未注册")));
}

TEST_F(Objects, IdleAnimationsStartOnCuredLandAndRepeat) {
    Load(TestMap{".1"}.With({0, 0}, kPlain).With({1, 0}, kCrystal));
    MapObject &shaker = *At(0, 0), &crystal = *At(1, 0);
    // This edits the table row, so EntityAnimationInit has to run again for the object to take up
    // the new value.
    Edit(shaker.BasicData()).idleAnimation = 1;
    shaker.EntityAnimationInit();

    // The leading 0 stands for the start of the observation, so that the wait before the first
    // start is measured too.
    std::vector<int> starts{0};
    for (int frame = 0; starts.size() < 3 && frame < 2000; ++frame) {
        // Read before the frame runs: a start is the change from stop to play, not each frame in
        // which it plays.
        const bool wasStill = shaker.EnityIdleAnimation() == IdleAnimType::stop;
        RunFrame();
        if (wasStill && shaker.EnityIdleAnimation() == IdleAnimType::play) starts.push_back(frame);
    }
    // Without three entries the indexing below would be out of range, for instance after the 2000
    // frames ran out.
    ASSERT_EQ(starts.size(), 3u);
    // Both gaps are checked through the smaller one. With starts at 0, 300 and 700, the gaps are
    // 300 and 400 frames, and 300 is converted to seconds.
    EXPECT_GE(std::min(starts[1], starts[2] - starts[1]) * kFrameSeconds, 3.9);

    EXPECT_FALSE(IsTweening(*crystal.entityNode));
    // Curing the cell has to start the animation that was held back, without the object being
    // placed again.
    Cell(1, 0).SetStatus(MapGridState::UnlockAndCured);
    RunSeconds(2);
    EXPECT_EQ(crystal.EnityIdleAnimation(), IdleAnimType::play);
}

TEST_F(Objects, ObjectsOffScreenAreNotAnimated) {
    Load(TestMap::Lawn(40, 40));
    // The view is moved to the opposite corner, far from the crystal at {37, 37}.
    LookAt(MapMgr::GetWorldPosByPoint({2, 2}));
    MapObject& crystal = Put({37, 37}, kCrystal);
    RunSeconds(11);
    EXPECT_EQ(crystal.EnityIdleAnimation(), IdleAnimType::stop);

    // The same wait as before, now with the crystal in view, shows that 11 seconds are enough and
    // that the view made the difference.
    LookAt(crystal.Object().Position());
    RunSeconds(11);
    EXPECT_EQ(crystal.EnityIdleAnimation(), IdleAnimType::play);
}

TEST_F(Objects, OnlyTheFirstObjectOfAKindKeepsItsHint) {
    Load(TestMap::Lawn(6, 6));
    MapObject &first = Put({0, 0}, kCrystal), &second = Put({3, 3}, kCrystal);
    EXPECT_TRUE(ShowsTip(second));
    // Both hints appear at first; after about five seconds the later object's hint is gone.
    Skip(5.1);
    EXPECT_TRUE(ShowsTip(first));
    EXPECT_FALSE(ShowsTip(second));
    MapObject& herb = Put({5, 0}, kHerb);
    EXPECT_EQ(first.Tip()->tipText->Text(), L10NMgr::GetText(22900003));
    EXPECT_EQ(herb.Tip()->tipText->Text(), L10NMgr::GetText(22900004)) << "how to harvest";
    // Removing the objects has to return their tips, including the one that is still showing.
    for (MapObject* each : {&first, &second, &herb}) MapMgr::RemoveMapObjectEntity(*each);
    EXPECT_THAT(MapMgr::clickToCollectTipPool().GetOutPoolList(), testing::IsEmpty());
}

TEST_F(Objects, APurifierCuresItsFourNeighboursWhenItDisappears) {
    Load(TestMap{"111", "1.S", "111"}.With({1, 1}, MapObject::OBJECT_ID_PURIFIER));
    EXPECT_FALSE(At(1, 1)->Object().GetBelow<Label>()->StandsAlone()) << "the countdown is drawn over the object";
    // The death is triggered by hand, so the test need not wait for the countdown.
    At(1, 1)->Dead();
    RunSeconds(0.6);
    EXPECT_EQ(IdAt(1, 1), 0);
    // Three of the direct neighbours are cured. The fourth, {2, 1}, is the S cell and stays as it
    // was, as does the diagonal {0, 0}.
    EXPECT_TRUE(Cell(0, 1).IsCured() && Cell(1, 0).IsCured() && Cell(1, 2).IsCured());
    EXPECT_FALSE(Cell(0, 0).IsCured() || Cell(2, 1).IsCured());
}

TEST_F(Objects, ATapUsesUpAPurifierAtOnce) {
    Load(TestMap{"111", "1.1", "111"}.With({1, 1}, MapObject::OBJECT_ID_PURIFIER));
    RunSeconds(1);
    // The tap has to lead to the same end as Dead does in the test above.
    At(1, 1)->ClickInPeriodTimeLiftUp();
    RunSeconds(0.6);
    EXPECT_EQ(IdAt(1, 1), 0);
    EXPECT_TRUE(Cell(0, 1).IsCured());
}

TEST_F(Objects, ValuableObjectsAppearWithAnEffectOnTheMapsOfTheirRow) {
    using enum GameState;
    using enum MapObejctSourcesType;
    // Each map and source asks for a certain bit: 3 is 1 + 2 and lacks the 4 of the event map. 15
    // holds all four bits, yet the anniversary map and an object without a source show nothing.
    const struct {
        int bits;
        GameState map;
        MapObejctSourcesType source;
        bool shines;
    } cases[] = {{1, MainSceneMode, NewGeneration, true}, {1, MainSceneMode, ShopBuy, false},
                 {8, MainSceneMode, ShopBuy, true},       {2, LevelModel, NewGeneration, true},
                 {4, EventTemplate, ShopBuy, true},       {3, EventTemplate, ShopBuy, false},
                 {15, AnniversaryScene, ShopBuy, false},  {15, MainSceneMode, None, false}};
    for (const auto& [bits, map, source, shines] : cases) {
        Load(TestMap::Lawn(3, 3), map);
        MapObject& object = Put({1, 1}, kPlain);
        // The row is shared, but each case sets its own bits before they are read.
        Edit(object.BasicData()).appearParticle = bits;
        object.SetMapObjectSourcesType(source);
        // Counted after the object was placed, so effects from placing it are not included.
        const int before = VFXMgr::LiveCount();
        object.InitEffect();
        // The boolean is compared with a count, so a shining object must start exactly one effect.
        EXPECT_EQ(VFXMgr::LiveCount() - before, shines) << bits << " " << static_cast<int>(map);
    }
}

TEST_F(Objects, AnIdleAnimationContinuesAfterADrag) {
    Load(TestMap::Lawn(3, 3).With({0, 0}, kCrystal));
    RunSeconds(2);
    DragObjectMgr& hand = *DragObjectMgr::Instance();
    // The object in hand has to be set before DragStart, which takes no object itself.
    hand.dragObject = At(0, 0);
    hand.DragStart({});
    RunSeconds(1);
    // An idle tween that went on would pull the entity about while the finger holds the object.
    EXPECT_FALSE(IsTweening(*At(0, 0)->entityNode));
    hand.DragEnd({});
    RunSeconds(2);
    EXPECT_TRUE(IsTweening(*At(0, 0)->entityNode));
}

TEST_F(Objects, ARainCloudFromThePoolDriftsAgain) {
    Load(TestMap::Lawn(3, 3));
    // The second round gets the cloud that the first one returned, whose drift has to start
    // afresh.
    for (int life = 0; life < 2; ++life) {
        MapObject& cloud = MapMgr::AddMapObjectOnPosition(Vec3{1, 2, 0}, MapObject::OBJECT_ID_RAIN_CLOUD);
        RunSeconds(3);
        // From x = 1 the cloud drifts about one unit per second, so it is near 4 after three.
        // Without a new drift it would still be at 1.
        EXPECT_NEAR(cloud.Object().Position().x, 4, 0.1);
        MapMgr::RemoveMapObjectEntity(cloud);
    }
}

}  // namespace
