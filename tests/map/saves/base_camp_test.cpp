/*
 * Checks how the base camp is loaded from the server's data and which corrections are reported
 * back. The tests build a `Game_data` with one house and some creatures, pass it to
 * `LoadDataFromServer`, and then examine the records in the model and the messages sent. The model
 * is static and keeps its contents between loads, so each load has to replace what the previous
 * one left.
 */
#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include <set>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/log.h"
#include "features/plunder/plunder_ui_model.h"
#include "map/board_scene.h"
#include "protocol/messages.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int kFirst = 50102, kSecond = 55002;

template <class Message>
Message Read(const std::string& text) {
    Message message;
    // A text that cannot be parsed fails the test, but the function still returns the message.
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message));
    return message;
}

template <class Message>
Message Body(const MsgData& report) {
    Message message;
    // A report without data is read as an empty message.
    message.ParseFromString(report.data.value_or(""));
    return message;
}

// Each call adds a new entry to the list of kinds, even for an id that is already there. The order
// of the calls is therefore the order in which the creatures appear in the data.
void AddCreature(GameProto::Game_data& game, int id, int onlyId, int placement = 0, int ap = 3) {
    GameProto::Monster_id_data& kind = *game.add_monster_list();
    kind.set_monster_id(id);
    GameProto::Monster_data& creature = *kind.add_list();
    creature.mutable_identity()->set_only_id(onlyId);
    creature.set_placement(placement);
    creature.set_ap(ap);
}

/// Returns a camp of one cell, with a house in which these creatures sleep. Each creature is given as {id, `only_id`}.
GameProto::Game_data Camp(std::initializer_list<std::pair<int, int>> sleepers = {}) {
    auto game = Read<GameProto::Game_data>(
        "camp_data { map_size { width: 1 height: 1 } grid { coord {} terrain { id: 1 } entity { id: 30101 } } }");
    // This only puts the creatures into the house. They must also be added with `AddCreature` if
    // the game is to know them as creatures of the player.
    for (const auto& [id, onlyId] : sleepers) {
        auto& sleeper =
            *game.mutable_camp_data()->mutable_grid(0)->mutable_entity()->mutable_building_data()->add_monster_list();
        sleeper.set_monster_id(id);
        sleeper.set_only_id(onlyId);
    }
    return game;
}

const auto& Records() {
    return BaseCampModel::SceneData().entityAndMonsterData->entityList;
}

std::vector<std::pair<int, int>> Creatures() {
    std::vector<std::pair<int, int>> found;
    for (const auto& record : Records()) {
        // Records with an `only_id` of 0, such as the house, are not creatures and are left out.
        if (record->only_id != 0) found.emplace_back(record->id, record->only_id);
    }
    return found;
}

TEST(BaseCamp, GivesOneOfTwoCreaturesWithTheSameIdANewId) {
    BoardScene scene;
    const struct {
        // The first creature keeps the number 7 unless only the second has a placement of 1. If
        // both or neither have it, the order in the data decides.
        int firstPlacement, secondPlacement, keeper, other;
    } cases[] = {{0, 0, kFirst, kSecond}, {0, 1, kSecond, kFirst}, {1, 0, kFirst, kSecond}, {1, 1, kFirst, kSecond}};
    for (const auto& [firstPlacement, secondPlacement, keeper, other] : cases) {
        // Reset for each case, because the previous one left it at 9. After loading, the loser has
        // 8, the number after the highest in use, and the counter is at 9 again.
        MapMgr::monsterOnlyStartId = 1;
        auto game = Camp();
        AddCreature(game, kFirst, 7, firstPlacement);
        AddCreature(game, kSecond, 7, secondPlacement);
        BaseCampModel::LoadDataFromServer(game);
        EXPECT_THAT(Creatures(), ElementsAre(std::pair{keeper, 7}, std::pair{other, 8}));
        EXPECT_EQ(MapMgr::monsterOnlyStartId, 9);
        const auto reports = scene.TakeSent<GameProto::Update_monster_event>(CmdProto::UpdateMonster);
        ASSERT_EQ(reports.size(), 2u);
        // The server has to remove the creature under the old number before it learns the new one,
        // so the order of the two reports matters.
        EXPECT_EQ(reports[0].remove(0).identity().ShortDebugString(), Format("only_id: 7 monster_id: {0}", other));
        EXPECT_EQ(reports[1].add_monster(0).identity().ShortDebugString(), Format("only_id: 8 monster_id: {0}", other));
    }
}

TEST(BaseCamp, ARenumberedCreatureLeavesItsHouseAndItsLineUpFirst) {
    BoardScene scene;
    // Four creatures sleep here and two of them share the number 7. The one with id `kSecond` has
    // to be renumbered, and number 2 is stationed elsewhere with action points left, so both must
    // leave the house.
    auto game = Camp({{kFirst, 7}, {kSecond, 7}, {kFirst, 2}, {kFirst, 3}});
    AddCreature(game, kFirst, 7);
    AddCreature(game, kSecond, 7);
    AddCreature(game, kFirst, 2, 1);
    // stationed on the anniversary map, but without action points, so it stays in the house
    AddCreature(game, kFirst, 3, 1, 0);
    PlunderUIModel::battleServerData = {99};
    PlunderUIModel::battleIdServerData = {kFirst};
    // Number 7 is listed here together with `kSecond`, so it means the creature that is about to
    // lose that number. In the attack list, 99 belongs to no creature at all.
    PlunderUIModel::defendServerData = {7, 2};
    PlunderUIModel::defendIdServerData = {kSecond, kFirst};
    BaseCampModel::LoadDataFromServer(game);

    const auto sent = scene.TakeSent();
    std::vector<int> commands;
    for (const MsgData& report : sent) commands.push_back(report.cmd);
    // Two exits from the house come first, then the corrected line-up, and last the removal and
    // return of the renumbered creature.
    ASSERT_THAT(commands, ElementsAre(12831, 12831, 12801, 12821, 12821));
    EXPECT_EQ(Body<GameProto::Monster_exit_home_event>(sent[0]).monster_list(0).identity().only_id(), 2u);
    EXPECT_EQ(Body<GameProto::Monster_exit_home_event>(sent[1]).monster_list(0).identity().only_id(), 7u);
    const auto army = Body<GameProto::Plunder_army_data>(sent[2]);
    // A place whose creature is no longer valid stays in the list with the number 0, so the others
    // keep their positions. The power then counts only number 2.
    EXPECT_EQ(army.attack_army(0).identity().only_id(), 0u);
    EXPECT_EQ(army.defense_army(0).identity().only_id(), 0u);
    EXPECT_EQ(army.defense_army(1).identity().only_id(), 2u);
    EXPECT_EQ(static_cast<int>(army.defend_power()),
              TableDataMgr::GetSingleMonsterAttributesData(kFirst)->fightingValue);
    const auto& sleepers = Records().front()->sleeper_List;
    // The first number 7 and number 3 are still asleep.
    ASSERT_EQ(sleepers.size(), 2u);
    EXPECT_EQ(sleepers[0].id, kFirst);
    EXPECT_EQ(sleepers[1].only_id, 3);
}

TEST(BaseCamp, LoadsValidDataWithoutReportsAndIgnoresMissingData) {
    BoardScene scene;
    auto game = Camp({{kFirst, 1}});
    AddCreature(game, kFirst, 1);
    BaseCampModel::LoadDataFromServer(game);
    EXPECT_THAT(scene.TakeSent(), IsEmpty());
    // Empty data logs one failure and leaves the loaded camp as it was, so creature 1 still has
    // its 3 action points. An unknown number gives -1.
    BaseCampModel::LoadDataFromServer({});
    EXPECT_EQ(TakeLoggedFailures().size(), 1u);
    EXPECT_EQ(BaseCampModel::GetMonsterAP(1), 3);
    EXPECT_EQ(BaseCampModel::GetMonsterAP(2), -1);
}

TEST(BaseCamp, APortalYieldsACreatureThatThePlayerHas) {
    BoardScene scene;
    constexpr int kPortal = 70002, kWhenAllAreAlike = 50302;
    const auto yields = [](int portal) {
        std::set<int> ids;
        // Many draws go into a set, which shows every id that turned up once and in ascending
        // order, whatever the order of the draws.
        for (int draw = 0; draw < 200; ++draw) ids.insert(BaseCampModel::GetRandomMonster(portal));
        return ids;
    };
    auto game = Camp();
    AddCreature(game, kFirst, 1);
    BaseCampModel::LoadDataFromServer(game);
    // With a single kind of creature the portal also yields a substitute. Once there are two
    // kinds, it yields just those.
    EXPECT_THAT(yields(kPortal), ElementsAre(kFirst, kWhenAllAreAlike));
    AddCreature(game, kSecond, 2);
    BaseCampModel::LoadDataFromServer(game);
    EXPECT_THAT(yields(kPortal), ElementsAre(kFirst, kSecond));
    // An id that is not a portal yields 0.
    EXPECT_THAT(yields(kFirst), ElementsAre(0));
}

}  // namespace
