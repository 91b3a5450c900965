/*
 * Draws creatures with their real pictures, checks the animations that the game logic relies on,
 * and takes two photographs for a person to look at. The first test lines up the creatures of the
 * table in a grid, and the second shows resting, building, shooting and flying powers in one
 * scene.
 */
#include "engine/motion/skeleton.h"
#include "map/creatures/creature_scene.h"
#include "protocol/messages.h"

TEST(CreaturePictures, EveryCreatureHasAnimationsForWorkAndShooting) {
    CreatureScene scene(BoardScene::kWithPictures);
    scene.Load(TestMap::Lawn(14, 14), GameState::LevelModel);
    std::vector<int> ids{kShade};
    for (const auto& row : TableDataMgr::GetAllMonsterAttributesDatas()) {
        // Leaves out a row if its id ends in more than 02 and it can still be merged. Thus the
        // first two forms of a kind are shown, and so is a form without a further merge.
        const bool isBetweenTwoForms = row->id % 100 > 2 && TableDataMgr::GetSingleMergeEventData(row->id);
        if (!isBetweenTwoForms) ids.push_back(row->id);
    }
    for (int place = 0; const int id : ids) {
        MapObject& figure = MapMgr::CreateMapObject(id);
        scene.Run(1);  // one frame for each, because creatures that appear in the same frame scatter
        // Seven figures form a row, with columns from -3 to 3. Place 9 gets column -1 and row 1,
        // which is the position (-3.2, 9.4).
        const int column = place % 7 - 3, row = place / 7;
        figure.Object().SetPosition({3.2f * static_cast<float>(column), 13 - 3.6f * static_cast<float>(row)});
        ++place;
        const SkeletonPlan& plan = *figure.skeletonAnimation->Plan();
        EXPECT_TRUE(plan.FindAnimation("interact")) << id;
        // The first event of the attack has to be the shot; an animation that merely has the right
        // name is not enough.
        EXPECT_EQ(plan.FindAnimation("attack")->events.at(0).name, "shoot") << id;
    }
    scene.RunSeconds(1);
    scene.LookAt({0, 10.5f});
    scene.Photograph("creatures_all");
}

TEST(CreaturePictures, AtWork) {
    CreatureScene scene(BoardScene::kWithPictures);
    MapObjectGameData house = SavedObject({1, 6}, kHouse), site = SavedObject({6, 1}, kFoundation);
    // The sleeper's id must be that of the creature added below with 0 points. Its rest ends 700
    // seconds after the start, long after the picture is taken.
    house.sleeper_List = {{kSpirit, 1}}, house.sleep_TimeStamp = scene.kStart + 700'000;
    site.shop_id = 101, site.foundation_progress = 0.4f;
    TestMap map{"33......", "33......", "........", "........", "........", "........", "........", "........"};
    map.With({1, 6}, kHouse).With({6, 1}, kFoundation);
    map.With(house).With(site).With({5, 5}, kRock).With(SavedCreature(1, 0));
    scene.Load(map.With(SavedCreature(2, 10, 50103)).With(SavedCreature(3, 10, 50302)));
    scene.LookAt({0, 6.5f});
    scene.Send(scene.Creature(2), *scene.At(6, 1));
    scene.Creature(3).SpecifiedTargetObject(scene.At(5, 5));
    ASSERT_TRUE(scene.RunUntil([&] { return scene.At(5, 5)->CurrentHP() < 60; }));
    // The pauses between the powers spread them out along their way, so that they do not cover
    // each other in the picture.
    for (int i = 0; i < 6; ++i) {
        MapMgr::CreatPurificationPowerLogic({3, 3}, MapMgr::GetWorldPosByPoint(3, 3), 70102, GameProto::MATERIAL_EXP,
                                            GameProto::ECMT_CLICK_THE_BALL_OF_LIFE, {}, 5);
        scene.RunSeconds(0.2);
    }
    ASSERT_TRUE(scene.RunUntil([&] { return scene.StateOf(3) == StatusName::ShootWait; }));
    scene.Run(6);
    scene.Photograph("creatures_at_work");
}
