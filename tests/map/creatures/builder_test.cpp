/*
 * Tests how creatures work on a building site and how its construction ends. A test loads a lawn
 * with a foundation through `LoadSite`, sends creatures to it with `Send` and lets simulated time
 * pass. It then compares the site's building time and progress with values worked out from the 60
 * seconds of the offer. The end of a building is checked from three sides: the object on the cell,
 * the states and points of the creatures, and the single message to the server.
 */
#include "engine/motion/skeleton.h"
#include "engine/ui/button.h"
#include "game/music.h"
#include "map/creatures/creature_scene.h"
#include "map/panels/build_slider.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

using enum StatusName;

namespace {
constexpr int kHouseOffer = 101;  // built in 60 seconds, or at once for 5 gems

// The foundation is passed twice, as the object on its cell and as the record that holds the offer
// and the progress (0 to 1). Both creatures start frozen, and a test sets one to work by sending
// it.
MapObject& LoadSite(float progress = 0) {
    MapObjectGameData site = SavedObject({1, 1}, kFoundation);
    site.shop_id = kHouseOffer, site.foundation_progress = progress;
    BoardScene::Load(
        TestMap::Lawn(5, 5).With({1, 1}, kFoundation).With(site).With(SavedCreature(1)).With(SavedCreature(2)));
    for (MapObject* creature : MapMgr::activeMonsterList()) creature->SwitchStatus(FreezeStatus);
    return *BoardScene::At(1, 1);
}
}  // namespace

TEST(Builder, VipPlayersWaitLessForBuildingsAndRests) {
    CreatureScene scene;
    GameProto::Player_data player;
    player.set_vip_level(3);  // saves 9 percent
    PlayerModel::LoadGameDataFromServer(1000, 1000, player, {}, {}, 0);
    MapObject& site = LoadSite();
    scene.Send(scene.Creature(1), site);
    scene.Run(2);
    // 9 percent of 60 seconds are saved, which leaves 54.6 seconds.
    EXPECT_NEAR(site.TotalBuildingTime(), 60 * 0.91, 0.01);

    MapObject &house = scene.Put({3, 3}, kHouse), &tired = scene.Creature(2);
    tired.SetCurrentAP(0);
    scene.Send(tired, house);
    ASSERT_TRUE(scene.RunUntil([&] { return tired.CurrentStatusName() == Sleeping; }, 2));
    // The shortened rest takes 300 * 0.91 = 273 seconds. The creature must still sleep after 272
    // and be on its way out one second later.
    scene.Skip(kRestSeconds * 0.91 - 1);
    EXPECT_EQ(tired.CurrentStatusName(), Sleeping);
    scene.Skip(1);
    EXPECT_EQ(tired.CurrentStatusName(), QuitHomeAnimation);
    tired.SetIsDraged(true);
    EXPECT_EQ(tired.CurrentStatusName(), Drag) << "the player can take it along at once";
}

TEST(Builder, HelpersShortenTheRemainingTime) {
    CreatureScene scene;
    MapObject& site = LoadSite();
    MapObject& helper = scene.Creature(2);
    const auto row = TableDataMgr::GetSingleMonsterAttributesData(kSpirit);
    // The row has to be edited before `InitializeBuildData` takes it over.
    Edit(row).buildRate = 0.8f;
    helper.InitializeBuildData(*row);
    scene.Send(scene.Creature(1), site);
    scene.RunSeconds(20);
    EXPECT_NE(scene.Creature(1).skeletonAnimation->PlayingOn(0), MapObject::ANI_NAME_IDLE);
    scene.Send(helper, site);
    scene.RunSeconds(6);
    // After 20 of 60 seconds, 40 remain. The helper cuts them to 24, so the total is 44. Time
    // already spent is not recalculated.
    EXPECT_NEAR(site.TotalBuildingTime(), 20 + 40 * 0.6, 0.1);
    helper.SwitchStatus(FreezeStatus);
    // 26 seconds have passed and 18 of the 44 remain. Without the helper they stretch to 18 / 0.6
    // = 30 again, for a total of 56.
    EXPECT_NEAR(site.TotalBuildingTime(), 26 + 18 / 0.6, 0.2);

    // This makes 55 of 56 seconds, a progress of about 0.98, so the house must appear within the
    // next 1.5 seconds.
    scene.RunSeconds(29);
    EXPECT_NEAR(site.GetBuildProgress(), 0.98, 0.02);
    EXPECT_TRUE(IsWorkHeard(&SoundMgr::buildSoundPlayer));
    ASSERT_TRUE(scene.RunUntil([&] { return scene.IdAt(1, 1) == kHouse; }, 1.5));
    EXPECT_EQ(scene.StateOf(1), Idle);
    EXPECT_FALSE(IsWorkHeard(&SoundMgr::buildSoundPlayer));
    EXPECT_EQ(scene.Creature(1).CurrentAP(), kSpiritPoints - 1);
    // The helper left before the end and therefore pays no action point. The report names just the
    // remaining builder, with the change of its points (-1) and not the new balance.
    EXPECT_EQ(helper.CurrentAP(), kSpiritPoints);
    const auto reports = scene.TakeSent<GameProto::Monster_built_event>(CmdProto::MonsterBuild);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].new_building().id(), unsigned{kHouse});
    EXPECT_EQ(reports[0].coord().x(), 1u);
    ASSERT_EQ(reports[0].monster_list_size(), 1);
    EXPECT_EQ(reports[0].monster_list(0).ap(), -1);
}

TEST(Builder, ProgressIsKeptWithoutBuildersAndAfterALoad) {
    CreatureScene scene;
    MapObject& site = LoadSite(0.25f);
    scene.Send(scene.Creature(1), site);
    // The site starts with 15 of its 60 seconds done, and 15 more make half.
    scene.RunSeconds(15);
    EXPECT_NEAR(site.SavedBuildProgress(), 0.5, 0.01);
    site.SetIsDraged(true);
    EXPECT_EQ(scene.StateOf(1), Idle);
    EXPECT_FALSE(site.ShownBuildSlider());
    EXPECT_NEAR(site.SavedBuildProgress(), 0.5, 0.01);
    scene.Send(scene.Creature(2), site);
    scene.Run(2);
    EXPECT_EQ(scene.StateOf(2), Idle);  // creatures do not work on a site while it is dragged
}

TEST(Builder, DiamondsFinishABuildingOnce) {
    CreatureScene scene;
    MapObject& site = LoadSite();
    PlayerModel::Data().SetCurrentGem(20);
    scene.Send(scene.Creature(1), site);
    scene.Run(2);
    // No frame runs after this call, so creature 2 cannot reach the site before the building is
    // finished.
    scene.Send(scene.Creature(2), site);
    site.ShownBuildSlider()->skipButton->clicked();
    EXPECT_TRUE(UIMgr::IsOpen("SkipTimeUI"));
    site.BuildSucceed(true);
    // The second call must change nothing: 5 of the 20 gems are spent once and one report is sent.
    site.BuildSucceed(true);
    EXPECT_FALSE(UIMgr::IsOpen("SkipTimeUI")) << "there is nothing left to pay for";
    EXPECT_EQ(scene.IdAt(1, 1), kHouse);
    EXPECT_EQ(PlayerModel::Data().CurrentGem(), 15);
    EXPECT_EQ(scene.StateOf(1), Idle);
    EXPECT_EQ(scene.StateOf(2), Idle);
    const auto reports = scene.TakeSent<GameProto::Monster_built_event>(CmdProto::MonsterBuild);
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].diamond_count(), 5u);
    EXPECT_EQ(reports[0].monster_list_size(), 1);  // leaves out the creature that was still on its way
}
