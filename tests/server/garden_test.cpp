/*
 * Checks that a player's garden survives as text: Describe writes it, and MoveInto hands it to a
 * second player, who must then describe the same garden. What belongs to the first player or to a
 * moment, such as the name, the timers and the gold, has to stay behind. A stored text,
 * server/veteran.txt, is searched with regular expressions, so that its ids can be looked up in
 * the world's tables.
 */
#include <regex>

#include "engine/base/files.h"
#include "server/basics/played_garden.h"
#include "server/frame/save.pb.h"
#include "small_world.h"

using namespace Server;
using testing::ContainsRegex;
using testing::Not;

namespace {

constexpr unsigned kSpirit = 50103, kHouse = 30301, kOfferBubble = 73101;

class Garden : public SmallWorld {
protected:
    /// Gives the player a house with a sleeping creature, and an offer that ends today.
    void Play() {
        Call call{*world, Me()};
        Me().Record().set_account("Mei");
        Me().Profile().set_name("Mei");
        Me().Essential().set_level(12);
        Me().Camp().set_star(9);
        Me().Game().add_sign_data()->set_id(kHouse);
        AddNewMonster(call, kSpirit);
        // The heir's creature is looked up by the same number 2, so moving must keep the
        // identities.
        GameProto::Monster_data& sleeper = *FindMonster(Me(), 2);
        sleeper.set_ap(0);
        auto& first = *Me().Camp().mutable_grid(0);
        first.mutable_entity()->set_id(kHouse);
        // This time is in milliseconds, while delete_time below is in seconds.
        first.mutable_entity()->mutable_building_data()->set_timestamp(kNoon * 1000);
        *first.mutable_entity()->mutable_building_data()->add_monster_list() = sleeper.identity();
        auto& second = *Me().Camp().mutable_grid(1);
        second.mutable_entity()->set_id(kOfferBubble);
        second.mutable_entity()->set_delete_time(kNoon + 600);
    }
};

}  // namespace

TEST_F(Garden, CanBeGivenToANewPlayerWithoutMoneyAndTimers) {
    Play();
    const std::string garden = Describe(Me());
    // The pattern has no boundary at its end, so it also finds the first ten digits of a longer
    // number in milliseconds.
    EXPECT_THAT(garden, Not(ContainsRegex("[^0-9]17[0-9]{8}"))) << "the text must contain no timestamps";
    EXPECT_THAT(garden, Not(testing::HasSubstr("Mei"))) << "the text must contain neither the account nor the name";

    Player& heir = world->Add(World::kFirstUser + 1);
    StartNewGame(*world, heir, true);
    Call call{*world, heir};
    // Both values must be read before MoveInto, which raises the ceiling but has to leave the gold
    // alone.
    const std::int64_t gold = Amount(call, kGold), ceiling = heir.Game().limit_money();
    MoveInto(call, garden);
    EXPECT_EQ(Describe(heir), garden);
    EXPECT_EQ(heir.Level(), 12u);
    EXPECT_EQ(Amount(call, kGold), gold);
    EXPECT_GT(heir.Game().limit_money(), ceiling) << "the house stores gold, too";
    // Play left the creature with 0 ap, so 16 shows that its exhaustion was not handed over.
    EXPECT_EQ(FindMonster(heir, 2)->ap(), 16u);
    EXPECT_FALSE(heir.Camp().grid(0).entity().has_building_data());
    EXPECT_FALSE(heir.Camp().grid(1).has_entity());
}

TEST_F(Garden, OfTheVeteranUsesOnlyIdsOfTheTables) {
    // The number must be the first capture group, which is why the alternatives use (?:...).
    constexpr std::pair<const char*, const char*> kNames[] = {
        {"(?:entity \\{ id|object \\{ id|include_objects|mount_id|reward): (\\d+)", "MapObjectDataTable"},
        {"sign_data \\{ id: (\\d+)", "MapObjectDataTable"},
        {"monster_id: (\\d+)", "MonsterAttributesDataTable"},
        {"seallock_id: (\\d+)", "MapUnlockDataTable"},
        {"dead_level: (\\d+)", "DeadLandDataTable"},
        {"task_data \\{ id: (\\d+)", "TaskDataTable"},
        {"chapter_data \\{\\s+level: (\\d+)", "LevelDataTable"},
    };
    const std::string garden = ReadFile(SOURCE_DIR "/server/veteran.txt");
    for (const auto& [name, table] : kNames) {
        const std::regex pattern(name);
        std::sregex_iterator match(garden.begin(), garden.end(), pattern);
        // Without a match the loop below would check nothing and still pass.
        EXPECT_NE(match, std::sregex_iterator()) << name;
        for (; match != std::sregex_iterator(); ++match) {
            EXPECT_TRUE(world->tables.Find(table, std::stoi((*match)[1])))
                << table << " has lost " << (*match)[1] << ": run scripts/make-veteran";
        }
    }
}

TEST_F(Garden, InvalidTextsAreRefused) {
    Call call{*world, Me()};
    EXPECT_THROW(MoveInto(call, "a spade"), std::invalid_argument);
}
