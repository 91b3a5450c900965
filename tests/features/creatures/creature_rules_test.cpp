/*
 * Checks rules of the creatures against the real tables: bonds, skins, merges, evolution and the
 * prize wheel, and then the pictures that belong to them. CreatureRules needs just the tables and
 * a few models, while CreatureLooks runs on the Game fixture to create effects, windows and
 * images. The bond helper and the skin model keep static state, so a test clears them before it
 * fills them. Several tests walk whole tables, so a new row is checked without a change here.
 */
#include <string>
#include <tuple>
#include <utility>
#include <vector>

#include "assets/sprites/object_looks.h"
#include "assets/sprites/skin_looks.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/common_reward_data.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "features/creatures/skin_pieces/skin_pieces_lottery_open_ui_ctrl.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "game/game.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/yoke_helper.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;

class CreatureRules : public testing::Test {
protected:
    // The table loader is set before the models are initialized, so that a table they ask for can
    // be read. A name becomes a path under content/tables with the ending .json. The skin model
    // starts with empty saved data.
    CreatureRules() {
        Folders::content = SOURCE_DIR "/content";
        TableDataMgr::Event_LoadTable.Set(
            [](const std::string& name) { return ReadFile(SOURCE_DIR "/content/tables/" + name + ".json"); });
        MonsterSkinModel::Initialize({});
        SkinPiecesModel::skinPiecesIdList = {5745, 5746, 5747};
    }
};

class CreatureLooks : public Game {};

// Keeps the order of the bonds, so the ElementsAre checks below also fix the order in which the
// helper returns them.
std::vector<int> IdsOf(const YokeList& bonds) {
    std::vector<int> ids;
    for (const YokeBonusGameData* bond : bonds) ids.push_back(bond->TableData->id);
    return ids;
}

TEST_F(CreatureRules, BondsCountTypesAndStrengthenOnlyTheirOwnSide) {
    // The team is static state of the helper and could still hold creatures from elsewhere.
    YokeHelper::ResetYoke();
    for (const int id : {55002, 55003, 50802}) YokeHelper::AddOneMonster_Attacker(id);
    EXPECT_THAT(IdsOf(YokeHelper::GetActivatedYoke_Attacker()), ElementsAre(1));
    EXPECT_THAT(IdsOf(YokeHelper::GetInactivatedYoke_Attacker()), ElementsAre(3));

    for (const int id : {51902, 50302, 99999}) YokeHelper::AddOneMonster_Attacker(id);
    // Bonuses are fractions: 0.35 is 35 percent more attack.
    EXPECT_FLOAT_EQ(YokeHelper::GetYokeBonus_Attacker(51902).attack, 0.35f);
    EXPECT_FLOAT_EQ(YokeHelper::GetYokeBonus_Attacker(55002).health, 0.1f);
    // this creature is not in the team, although a member has the same type
    EXPECT_FLOAT_EQ(YokeHelper::GetYokeBonus_Attacker(55004).health, 0);
    // The calls so far filled the attacker's side, and none of it may show on the defender's.
    EXPECT_THAT(YokeHelper::GetActivatedYoke_Defender(), IsEmpty());

    // 55002 has the same type as the removed creature, so the type is still present and both bonds
    // stay active. They break when the last of that type leaves, below.
    YokeHelper::RemoveOneMonster_Attacker(55003);
    EXPECT_THAT(IdsOf(YokeHelper::GetActivatedYoke_Attacker(55002)), ElementsAre(1, 3));
    YokeHelper::RemoveOneMonster_Attacker(55002);
    EXPECT_THAT(IdsOf(YokeHelper::GetActivatedYoke_Attacker()), ElementsAre(2));
    YokeHelper::ResetYoke();
    EXPECT_THAT(YokeHelper::GetInactivatedYoke_Attacker(), IsEmpty());
}

TEST_F(CreatureRules, SkinsAddPowerByRarityAndUnknownSkinsAreIgnored) {
    GameProto::Monster_skin_data saved;
    *saved.mutable_skin_map() = {};
    (*saved.mutable_skin_map())[5011] = false;  // the player owns this skin: only the key counts
    // Covers the cases of an equipped skin: 5011 is owned, 5191 is equipped without an entry in
    // the map of owned skins, 0 means none, and 777 is unknown.
    for (const auto& [type, skin] : {std::pair(501u, 5011u), {519u, 5191u}, {502u, 0u}, {503u, 777u}})
        (*saved.mutable_equip_map())[type] = skin;
    // The fixture has already initialized the model with empty data, which has to go first.
    MonsterSkinModel::Clear();
    MonsterSkinModel::Initialize(saved);

    // Creature, expected factor, bullet and skin. Without a usable skin the factor is 1 and the
    // skin is the type times 10: 50202 wears 5020, and 50302 falls back from 777 to 5030. 10101
    // has no skins and gets 0.
    const std::tuple<int, float, int, int> cases[] = {
        {50102, 1.1f, 3, 5011}, {51902, 1.3f, 0, 5191}, {50202, 1, 1, 5020}, {50302, 1, 2, 5030}, {10101, 1, 0, 0}};
    for (const auto& [creature, factor, bullet, skin] : cases) {
        const MonsterUseSkin worn = MonsterSkinModel::GetUseSkin(creature);
        EXPECT_EQ(std::tuple(worn.factor, worn.bulletId, worn.skinId), std::tuple(factor, bullet, skin)) << creature;
    }
    EXPECT_EQ(MonsterSkinModel::skinUIList().at(0).list.at(0)->Id(), 5011);
    // For another player the skins come from the map passed in, and the given bullet 7 is
    // returned.
    EXPECT_EQ(MonsterSkinModel::GetSkinDataForOtherPlayer(50202, 7, {{502, 5021}}).bulletId, 7);
    EXPECT_FALSE(MonsterSkinModel::AddSkin(777));
}

TEST_F(CreatureRules, MergesNeverLowerThePowerAndTheHandbookListsAllCreatures) {
    const auto powerOf = [](int id) { return TableDataMgr::GetSingleMonsterAttributesData(id)->dragonPower; };
    // A freshly made filter must let each creature through. A level or rarity that its lists lack
    // would hide creatures from the handbook.
    const MonsterHandBookSort everything;
    for (const auto& values : TableDataMgr::GetAllMonsterAttributesDatas()) {
        const auto row = TableDataMgr::GetSingleMapObjectData(values->id);
        // Rows whose type has no skins are not checked.
        if (!MonsterSkinModel::dataDic().contains(row->objectType)) continue;
        EXPECT_THAT(everything.selectLevelList, testing::Contains(row->level)) << row->id;
        EXPECT_THAT(everything.selectRaityList, testing::Contains(row->rarity)) << row->id;
        // Three creatures go into a merge, so the result must have at least three times the power
        // of one.
        if (row->canMerge)
            EXPECT_GE(powerOf(TableDataMgr::GetSingleMergeEventData(row->id)->targetID), 3 * values->dragonPower)
                << row->id;
    }
    for (const auto& recipe : TableDataMgr::GetAllMonsterEvolveDatas()) {
        int usedUp = 0;
        // The material is a flat list of id and count in turn: {a, 1, b, 2} uses up the power of a
        // plus twice that of b.
        for (std::size_t i = 0; i < recipe->material.size(); i += 2)
            usedUp += powerOf(recipe->material[i]) * recipe->material[i + 1];
        EXPECT_GE(powerOf(recipe->target), usedUp) << recipe->id;
    }
}

TEST_F(CreatureRules, TheWheelStopsAtAHighPrizeElseAtTheRarest) {
    const std::vector<CommonRewardData> slots{{5747, 1}, {1, 500}, {5745, 2}, {1, 900}, {5745, 2}, {9, 1}, {5746, 1}};
    // Each case gives the prizes won, the expected slot and whether it is a high prize. 5747 wins
    // over 5746 although it comes second in the first case. {5745, 2} fills slots 2 and 4, and 4
    // is expected. {5747, 2} matches no slot, as slot 0 has a count of 1, so the wheel stops at 3,
    // the last argument of For, just as it does without prizes.
    const std::tuple<std::vector<CommonRewardData>, int, bool> cases[] = {{{{5746, 1}, {5747, 1}}, 0, true},
                                                                          {{{1, 500}, {5746, 1}}, 6, true},
                                                                          {{{1, 500}, {5745, 2}}, 4, false},
                                                                          {{{5747, 2}}, 3, false},
                                                                          {{}, 3, false}};
    for (const auto& [won, slot, isHigh] : cases) {
        const WheelStop stop = WheelStop::For(slots, won, 3);
        EXPECT_EQ(std::pair(stop.slot, stop.isHigh), std::pair(slot, isHigh));
    }
}

/// With PICTURES=1 in the environment, also saves a picture of all species, levels and skins.
TEST_F(CreatureLooks, ExistForEveryLevelSkinAndBond) {
    for (const auto& bond : TableDataMgr::GetAllYokeBonusDatas()) {
        YokeEffect* effect = YokeHelper::GetYokeEffect(bond->id);
        ASSERT_TRUE(effect);
        // The effect is set up and then handed back, so that each bond goes through the full cycle
        // of use.
        effect->Initialize("DragObject", "Floating", 1);
        YokeHelper::RecycleYokeEffect(*effect);
    }
    // The same skin has another skeleton at level 10 than at level 2.
    EXPECT_NE(MonsterSkinModel::GetSkinSkeletonRes(5011, 50102), MonsterSkinModel::GetSkinSkeletonRes(5011, 50110));
    // 5019 resolves to the skeleton of 5010, the basic skin of type 501.
    EXPECT_EQ(MonsterSkinModel::GetSkinSkeletonRes(5019, 50102), MonsterSkinModel::GetSkinSkeletonRes(5010, 50102));
    for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) {
        if (!row->detachGrid) continue;
        for (const auto& skin : MonsterSkinModel::GetSkinTypeData(row->objectType)) {
            // Looks are named after the row and the skin, for example 50102_5011.
            EXPECT_TRUE(ObjectLooks::Find(Format("{0}_{1}", row->id, skin->id))) << row->id;
            EXPECT_NE(SkinText(skin->name, row->level), "") << row->id;
        }
    }

    UIMgr::ShowUI("DescribeUI");
    SceneObject& sheet = UIMgr::CurrentUI()->Object();
    // Adds an image to the sheet. An empty name gives a plain area and returns before a picture is
    // looked up; otherwise a missing picture fails the check under its name.
    const auto put = [&](const std::string& name, Vec2 place, Vec2 size) {
        auto& image = SceneObject::Create(name, &sheet).Add<Image>();
        image.Object().GetOrAdd<Rectangle>().SetSize(size);
        image.Object().GetRectangle()->SetAnchoredPosition(place);
        if (name.empty()) return;
        image.SetPicture(PictureNamed(name));
        image.SetKeepAspect(true);
        EXPECT_TRUE(image.GetPicture()) << name;
    };
    put("", {}, {2000, 1000});
    // One row for each skin, 93 apart from the top down. std::exchange yields the current x and
    // moves it on by 100, so the nine levels stand at -610 to 190 and the two pictures with the
    // skin at 290 and 390.
    for (float y = 325; const auto& skin : TableDataMgr::GetAllMonsterSkinDatas()) {
        float x = -610;
        for (const int level : {1, 2, 3, 4, 5, 7, 8, 9, 10})
            put(TextOf(skin->monsterType * 100 + level), {std::exchange(x, x + 100), y}, {100, 90});
        for (const int level : {2, 10})
            put(Format("{0}_{1}", skin->monsterType * 100 + level, skin->id), {std::exchange(x, x + 100), y},
                {100, 90});
        y -= 93;
    }
    // Three larger pictures in a column of their own, to the right of the last skin at 390.
    put("50610", {560, 200}, {190, 170});
    put("73606", {560, 0}, {190, 170});
    put("5742", {560, -200}, {150, 150});
    Picture("all_creatures");
}
}  // namespace
