/*
 * Checks how creatures choose their next action at home, in chapters and on raids, and which
 * creature answers a double tap. The tests build small maps, call the decision functions of MapMgr
 * directly and read the resulting status or target, mostly without running frames, so creatures do
 * not walk between decisions. The last test follows the records in MonsterMgr across several map
 * loads.
 */
#include "core/text/l10n_mgr.h"
#include "engine/base/log.h"
#include "engine/text/label.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "map/creatures/creature_scene.h"
#include "map/creatures/focus_collect.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/windows/common_object_mgr.h"

using enum StatusName;
using testing::ElementsAre;

namespace {
// Puts six herbs in the row y = 5 and leaves the other 30 cells free, so that lack of room does
// not limit the harvest. The creatures have the ids 1 to `creatures`.
TestMap Herbs(int creatures) {
    TestMap map = TestMap::Lawn(6, 6);
    for (int x = 0; x < 6; ++x) map.With({x, 5}, kHerb);
    for (int id = 1; id <= creatures; ++id) map.With(SavedCreature(id));
    return map;
}
/// Lets all creatures decide until nothing changes any more. Returns the number of creatures that harvest.
int ThinkAll(void (*decide)(MapObject&)) {
    for (int round = 0; round < 20; ++round) {
        for (MapObject* creature : MapMgr::activeMonsterList()) {
            // A creature already on its way to a harvest keeps its choice; asking it again could
            // change the count that the limit depends on.
            if (creature->CurrentStatusName() != MoveToCollect) decide(*creature);
        }
    }
    return MapMgr::GetHaverstAndTransporstMonsterCount();
}
}  // namespace

TEST(Brain, AtHomeFightsComeBeforeRestAndRestBeforeWork) {
    struct Case {
        std::vector<int> objects;
        int points;
        StatusName does;
    };
    // Each case adds or removes one reason to act. With a house, a foundation and a herb, a
    // creature without points sleeps, but with one point it builds. Without a house and without
    // points it can only wander, while a rock is attacked even at 0 points.
    const Case cases[] = {
        {{kRock, kHouse, kHerb}, 0, MoveToAttack},      {{kHouse, kFoundation, kHerb}, 0, MoveToSleep},
        {{kHouse, kFoundation, kHerb}, 1, MoveToBuild}, {{kHouse, kHerb}, 1, MoveToCollect},
        {{kFoundation, kHerb}, 0, WanderStatus},
    };
    CreatureScene scene;
    GlobalVariable::AutoCollect = true;
    // Only a builder can be expected to choose the foundation, so the type is changed in the table
    // before the maps are loaded.
    Edit(TableDataMgr::GetSingleMonsterAttributesData(kSpirit)).type = static_cast<int>(MonsterType::Builder);
    for (const Case& each : cases) {
        TestMap map = TestMap::Lawn(8, 3).With(SavedCreature(1, each.points));
        // The objects stand at x = 2, 4 and 6 in the top row, in the order of the list.
        for (int x = 0; const int id : each.objects) map.With({x += 2, 0}, id);
        scene.Load(map);
        MapMgr::MonsterAIForBasecamp(scene.Creature(1));
        EXPECT_EQ(scene.StateOf(1), each.does) << &each - cases;
    }

    scene.Load(TestMap::Lawn(2, 2).With({0, 0}, kHouse).With(SavedCreature(1, 0)));
    // The creature carries a harvest that cannot be put down. It must still go to sleep, and the
    // harvest must end up in a ball instead of being lost.
    scene.Creature(1).CollectMountingObject(TableDataMgr::GetSingleMapObjectData(kHerb));
    MapMgr::MonsterAIForBasecamp(scene.Creature(1));
    EXPECT_EQ(scene.StateOf(1), MoveToSleep) << "its harvest finds no cell";
    EXPECT_EQ(TrophyBallMgr::BallCount(), 1);
}

TEST(Brain, LimitsTheNumberOfCreaturesThatHarvestByThemselves) {
    CreatureScene scene;
    scene.Load(Herbs(7));
    // Automatic harvesting is still off here, so none of the seven creatures starts. Once it is
    // on, three do so at home.
    EXPECT_EQ(ThinkAll(MapMgr::MonsterAIForBasecamp), 0);
    GlobalVariable::AutoCollect = true;
    EXPECT_EQ(ThinkAll(MapMgr::MonsterAIForBasecamp), 3);

    GlobalVariable::AutoCollect = false;
    scene.Load(Herbs(7), GameState::LevelModel);
    EXPECT_EQ(ThinkAll(MapMgr::MonsterAIForChapter), 2) << "the setting is ignored in chapters";
    GlobalVariable::AutoCollect = true;

    scene.Load(TestMap{"..."}.With({0, 0}, kHerb).With({1, 0}, kHerb).With(SavedCreature(1)));
    EXPECT_EQ(ThinkAll(MapMgr::MonsterAIForBasecamp), 0);  // the last free cell must stay free, so no creature harvests

    GlobalVariable::SetGameState(GameState::PlunderMode);
    PlunderInProgressModel::PlunderProgressState = PlunderInProgressUIState::SafetyPeriod;
    // Placed on the second herb, the creature must choose that one. Taking the first herb of the
    // map would give (0, 0) instead.
    scene.Creature(1).Object().SetPosition(scene.At(1, 0)->Object().Position());
    MapMgr::MonsterAIForPlunder(scene.Creature(1));
    EXPECT_EQ(scene.Creature(1).TargetObject(), scene.At(1, 0)) << "raiders take what is nearest";
}

TEST(Brain, MarkedObjectsAreHarvestedFirstUntilTheyAreGone) {
    CreatureScene scene;
    // The herb at x = 6 stands on dead land, and 20103 is an object of another kind; only the herb
    // at x = 0 is a valid target.
    scene.Load(TestMap{"......1"}.With({0, 0}, kHerb).With({1, 0}, 20103).With({6, 0}, kHerb).With(SavedCreature(1)));
    MapObject& herb = *scene.At(0, 0);
    FocusCollect::FindSameMapObjectToCollect(herb);
    FocusCollect::isCollectingDict()[kHerb] = true;
    EXPECT_EQ(FocusCollect::showCollectingSpriteDict().size(), 1u);
    MapMgr::MonsterAIForBasecamp(scene.Creature(1));
    EXPECT_EQ(scene.Creature(1).TargetObject(), &herb);
    // A harvest of marked objects counts as an order of the player, although nobody tapped this
    // creature.
    EXPECT_TRUE(scene.Creature(1).IsDoubleClick());

    // Removing the last reachable herb must clear both dictionaries, even though the herb on dead
    // land remains.
    MapMgr::RemoveMapObjectEntity(herb);
    EXPECT_TRUE(FocusCollect::showCollectingSpriteDict().empty());
    EXPECT_TRUE(FocusCollect::isCollectingDict().empty());

    // One of the two cells is free, but the last free cell may not be used for a harvest, so the
    // player gets a message.
    scene.Load(TestMap{".."}.With({0, 0}, kHerb));
    FocusCollect::FindSameMapObjectToCollect(*scene.At(0, 0));
    EXPECT_EQ(CommonObjectMgr::ThirdLevelTip()->text->Text(), L10NMgr::GetText(22900017)) << "the garden is full";
}

TEST(Brain, ADoubleTapSendsTheLeastBusyCreature) {
    CreatureScene scene;
    scene.Load(Herbs(5));
    MapObject& herb = *scene.At(0, 5);
    // Returns 0 if no creature can be sent, which works because the ids start at 1.
    const auto chosen = [&] {
        const MapObject* creature = MapMgr::GetOneMonsterForDoubleClick(herb);
        return creature ? creature->MonsterOnlyId() : 0;
    };
    EXPECT_EQ(chosen(), 5);
    // Makes each creature but the first less suitable: 5 has no points, 4 is selected by the
    // player, 3 has another target and 2 is moving to a place.
    scene.Creature(5).SetCurrentAP(0);
    scene.Creature(4).SetIsSelected(true);
    scene.Creature(3).SpecifiedTargetObject(scene.At(1, 5));
    scene.Creature(2).SetTargetPos({9, 9});
    EXPECT_EQ(chosen(), 1);
    // With 1 frozen, 2 is preferred to 3, because walking somewhere is less binding than having
    // another target.
    scene.Creature(1).SwitchStatus(FreezeStatus);
    EXPECT_EQ(chosen(), 2);
    // A creature that already heads for the tapped herb comes before one that would have to change
    // its plan.
    scene.Creature(3).SpecifiedTargetObject(&herb);
    EXPECT_EQ(chosen(), 3);
    // Now nobody is left: 2, 3 and 5 have no points, 4 is selected and 1 is frozen.
    for (const int id : {2, 3}) scene.Creature(id).SetCurrentAP(0);
    EXPECT_EQ(chosen(), 0);
    scene.Creature(1).SwitchStatus(QuitHomeAnimation);
    EXPECT_EQ(chosen(), 1) << "it is just coming out of its house";
}

TEST(Registry, LineUpRecordsOutliveTheMapButNotTheirCreature) {
    CreatureScene scene;
    MapObjectGameData away = SavedCreature(3);
    // With this placement the creature is loaded but inactive. It is not counted among the
    // creatures, yet it has a line-up record, which makes three records for two counted creatures.
    away.placement = 1;
    const TestMap home = TestMap::Lawn(3, 3).With(SavedCreature(1)).With(SavedCreature(2, 10, 50102)).With(away);
    scene.Load(home);
    EXPECT_EQ(MonsterMgr::AllMonsterCount(), 2);
    EXPECT_FALSE(MonsterMgr::HasMonster(3));
    EXPECT_FALSE(scene.Creature(3).Object().IsActive());
    const PlunderLineUpData* record = MonsterMgr::GetMonsterLineUp(2);
    EXPECT_THAT(*MonsterMgr::GetMonsterLineUpTypeList(MonsterType::Harvester), ElementsAre(record));
    // A type that never had a record gives null, whereas a type whose last record was removed
    // gives an empty list, as at the end of this test.
    EXPECT_EQ(MonsterMgr::GetMonsterLineUpTypeList(MonsterType::Attacker), nullptr);

    scene.Load(TestMap::Lawn(3, 3).With(SavedCreature(1)), GameState::LevelModel);
    // Creatures of a chapter are active on the map but do not enter this count.
    EXPECT_EQ(MonsterMgr::AllMonsterCount(), 0);
    EXPECT_EQ(MapMgr::activeMonsterList().size(), 1u);
    scene.Load(home);
    EXPECT_EQ(MonsterMgr::AllMonsterLineUpList().size(), 3u);
    // Loading home again must reuse the records: there are still three, and the pointer taken
    // before the chapter is still the current one.
    EXPECT_EQ(MonsterMgr::GetMonsterLineUp(2), record);

    MapMgr::RemoveMapObjectEntity(scene.Creature(2));
    EXPECT_EQ(MonsterMgr::GetMonster(2), nullptr);
    // Looking up a removed creature returns null and also logs exactly one failure, which names
    // its id.
    EXPECT_THAT(TakeLoggedFailures(), ElementsAre(testing::HasSubstr("OnlyID:2")));
    EXPECT_EQ(MonsterMgr::GetMonsterLineUp(2), nullptr);
    EXPECT_THAT(*MonsterMgr::GetMonsterLineUpTypeList(MonsterType::Harvester), testing::IsEmpty());
}
