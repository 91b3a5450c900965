/*
 * Checks the player's SQLite file from creation to repair, and what a full save writes into it.
 * Tests fill the models and the board, call SaveAllData and read the file back with plain SQL, so
 * the stored format itself is pinned and not just a round trip. Init must come before a save can
 * have any effect. To imitate files in another state, tests change the database behind the cache's
 * back with Spoil.
 */
#include "storage/local_cache.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/main/setting_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/producers/batterball_mgr.h"
#include "storage/map_object_game_data.h"
#include "storage/result_table.h"
#include "storage/storage_test.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
class LocalCacheTest : public BoardTest {
protected:
    // Uses a connection of its own, which closes at the end of the statement, so it works both
    // while LocalCache has the file open and after CloseDBConnection. The path must be the file
    // that Init(kPlayer) opens.
    static void Spoil(const std::string& sql) { SQLite::Database(Folders::persistent + "/123.db", 2).exec(sql); }
};
}  // namespace

TEST_F(LocalCacheTest, CreatesTheTablesOfANewFile) {
    // an empty file, as left by a run that ended before it created the tables
    WriteFile(Folders::persistent + "/123.db", "");
    LocalCache::Init(kPlayer);
    EXPECT_THAT(Query("SELECT sql FROM sqlite_master WHERE name = 'limit_shop_data'"),
                ElementsAre("CREATE TABLE `limit_shop_data` (`index` INTEGER, `user_id` INTEGER, `id` INTEGER, "
                            "`building_id` INTEGER, `count` INTEGER, `datetime` TEXT, `state` INTEGER, "
                            "`totalCount` INTEGER, PRIMARY KEY (`index`, `user_id`))"));

    // This table is not made by Init. Loading it creates it empty, so a caller gets zero rows and
    // no error. Names that LoadTable refuses throw instead of creating something.
    EXPECT_FALSE(LocalCache::CheckHasTable("Blacklist"));
    EXPECT_EQ(LocalCache::LoadTable("Blacklist").RowCount(), 0u);
    EXPECT_TRUE(LocalCache::CheckHasTable("Blacklist"));
    EXPECT_ANY_THROW(LocalCache::LoadTable("map_object_local_data")) << "only its map may create this table";
    EXPECT_ANY_THROW(LocalCache::LoadTable("user_data; DROP TABLE user_data"));
}

TEST_F(LocalCacheTest, SavesInFilesOfOlderAndNewerVersions) {
    LocalCache::Init(kPlayer);
    PlayerModel::Data().SetCurrentGem(1);
    LocalCache::SaveAllData();
    LocalCache::CloseDBConnection();
    // Each change is made between CloseDBConnection and Init, because Init is what has to cope
    // with it. The row of user_data must survive, and the next save must find the gem column
    // again, even after it was dropped. An unknown extra column must not disturb the save.
    for (const char* difference : {"DROP TABLE trophyball_position", "ALTER TABLE user_data DROP COLUMN gem",
                                   "ALTER TABLE user_data ADD COLUMN added_later TEXT"}) {
        Spoil(difference);
        LocalCache::Init(kPlayer);
        EXPECT_EQ(LocalCache::LoadTable("user_data").RowCount(), 1u) << difference;
        LocalCache::SaveAllData();
        EXPECT_THAT(Query("SELECT gem FROM user_data"), ElementsAre("1")) << difference;
        LocalCache::CloseDBConnection();
    }
}

TEST_F(LocalCacheTest, ConvertsValuesToTheTypeOfTheirColumn) {
    LocalCache::Init(kPlayer);
    // The values are given in the order index, id, x, y, included_objects, dead_time, with types
    // that don't fit on purpose.
    Spoil("INSERT INTO base_camp_floating VALUES (1, 2.9, 3, '4.5', 'five', NULL), (2, '12', 0, 0, 7, -3.9)");
    const ResultTable table = LocalCache::LoadTable("base_camp_floating");
    using Value = ResultTable::Value;
    // SQLite keeps a fraction even in an integer column, so 2.9 is still there for Real, while
    // Integer cuts towards zero: 2.9 gives 2 and -3.9 gives -3, not -4. Numbers in text become
    // numbers, a number in a text column becomes text, and NULL stays an empty value instead of
    // turning into 0.
    EXPECT_EQ(table.Integer(0, "id"), 2);
    EXPECT_EQ(table.Real(0, "id"), 2.9);
    EXPECT_EQ(table.At(1, "id"), Value(std::int64_t{12}));
    EXPECT_EQ(table.At(0, "x"), Value(3.0));
    EXPECT_EQ(table.At(0, "y"), Value(4.5));
    EXPECT_EQ(table.At(1, "included_objects"), Value("7"));
    EXPECT_EQ(table.At(0, "dead_time"), Value());
    EXPECT_EQ(table.Integer(1, "dead_time"), -3);
}

TEST_F(LocalCacheTest, SavesTheDataOfAllFeatures) {
    LocalCache::Init(kPlayer);
    PlayerModel::Data().SetCurrentGem(77);
    SettingModel::settingItemDict() = {{SettingLeftItemType::Sound, {1, 2, 3, 4, false, true}}};

    MapObject& spirit = Place(kSpirit);
    spirit.SetMonsterOnlyId(9);
    spirit.SetMonsterName("Mei");
    spirit.Object().SetPosition({1.5f, -2, 0});
    MapObject& cloud = Place(kCloud);
    cloud.SetIncludedObjectList({7, 8});
    cloud.SetPausedSeconds(MapObjectSignStateEnum::Survival, 1.5f);
    cloud.Object().SetPosition({1.23456f, -0.5f, 0});
    // The HP is 4294967302, more than 32 bits can hold. The row below ends in 6, the low 32 bits
    // of it.
    PlaceProducer({{0, 0}}).SetCurrentHP((std::int64_t{1} << 32) + 6);
    // One dead cell of the two is enough to keep the house out of base_camp_object.
    Place(kHouse, {{2, 0}, {2, 1}});
    Cell(2, 1).SetStatus(MapGridState::UnlockButDead);

    auto ball = std::make_shared<MapObjectGameData>(70);
    ball->object_list = {std::make_shared<MapObjectGameData>(71)};
    ball->object_list[0]->status = 2;
    ball->object_list[0]->sleeper_List = {{5, 6}};
    TrophyBallMgr::BaseCampTrophyBallList() = {ball};
    // The same ball stands in the list twice, and the last ball is a different one, so that the
    // order of the entries can be checked.
    TrophyBallMgr::ChapterEmptyBallDic()[4] = {ball, ball, std::make_shared<MapObjectGameData>(72)};
    auto& floatingBall = SceneObject::Create("ball").Add<MapObject>();
    floatingBall.Object().SetPosition({1, 2.5f, 0});
    TrophyBallMgr::allTrophyBallList() = {&floatingBall};
    BatterballMgr::BatterballDic()[3] = {std::make_shared<MapObjectGameData>(73)};

    LocalCache::SaveAllData();
    LocalCache::SaveAllData();  // the second save must add no rows
    EXPECT_THAT(Query("SELECT gem, count(*) FROM user_data"), ElementsAre("77|1"));
    EXPECT_THAT(Query("SELECT * FROM notification_setting"), ElementsAre("2|1|2|3|4|0|1"));
    EXPECT_THAT(Query("SELECT * FROM monster"), ElementsAre("9|103|1.5|-2|Mei|2||2"));
    // Positions are stored times 10000 without the remaining fraction, and times in milliseconds:
    // x 1.23456 becomes 12345.0 and 1.5 s becomes 1500.
    EXPECT_THAT(Query("SELECT * FROM base_camp_floating"),
                ElementsAre(R"(1|104|12345.0|-5000.0|{"allId":[7,8]}|1500)"));
    // The producer's timers are in milliseconds here, 12.7 s as 12700, unlike the seconds of the
    // board's timer table.
    EXPECT_THAT(Query("SELECT * FROM base_camp_object"),
                ElementsAre("1|101|0|0|40000|0|0|12700|0|0|20000|0|0|30500|0|6"))
        << "the house stands on dead land";

    // The order and spelling of these keys are part of the stored format. In it sleeper_List is a
    // string that contains JSON, not an array, hence the escaped quotes further down.
    const std::string rest =
        R"("only_id":0,"name":"","actionPoints":0,"remain_amount":0,"left_tap_count":0,"tap_max_mount":0,)"
        R"("tap_recharge_time":0,"left_spawn_count":0,"spawn_max_mount":0,"spawn_recharge_time":0,"dead_time":0,)"
        R"("delete_time":0,"left_collect_count":0,"current_max_collect_mount":0,"collect_recharge_time":0,"shop_id":0,)"
        R"("foundation_progress":0,"sleep_TimeStamp":0,)";
    EXPECT_THAT(Query("SELECT ball_value FROM base_camp_trophy"),
                ElementsAre(R"({"id":70,"x":0,"y":0,"status":0,"signState":0,"hp":0,)" + rest +
                            R"("sleeper_List":"[]","level_id":0})"));
    EXPECT_THAT(Query("SELECT json_extract(value, '$[0]') FROM base_camp_trophy"),
                ElementsAre(R"({"id":71,"x":0,"y":0,"status":2,"signState":0,"hp":0,)" + rest +
                            R"("sleeper_List":"[{\"id\":5,\"only_id\":6}]","level_id":0})"));
    // A chapter's balls lie in one flat array, each followed by the list of its contents: ball n
    // is at 2n and its contents at 2n + 1. Three balls give 6 entries, the third ball is at 4, and
    // its empty contents are at 5.
    EXPECT_THAT(Query("SELECT `index`, json_array_length(value), json_extract(value, '$[4].id', '$[5]') "
                      "FROM trophyball_data"),
                ElementsAre("4|6|[72,[]]"));
    EXPECT_THAT(Query("SELECT json_extract(json_extract(value, '$[0]'), '$.id') FROM batter_ball"), ElementsAre("73"));
    EXPECT_THAT(Query("SELECT level, json_extract(value, '$[0].y') FROM trophyball_position"), ElementsAre("0|2.5"));
}

TEST_F(LocalCacheTest, SavesNothingBeforeTheGameIsCompletelyLoaded) {
    LocalCache::SaveAllData();  // does nothing, because there is no database yet
    LocalCache::Init(kPlayer);
    struct Case {
        GameState state;
        bool isLoading, saves;
    };
    // The loading flag holds back a save on the home map and the anniversary map, but not in
    // LevelModel. At the login nothing is saved, whatever the flag says here.
    for (const auto& [state, isLoading, saves] :
         {Case{GameState::LoginModel, false, false}, Case{GameState::MainSceneMode, true, false},
          Case{GameState::AnniversaryScene, true, false}, Case{GameState::LevelModel, true, true},
          Case{GameState::MainSceneMode, false, true}}) {
        // Without this the row of an earlier case would still be there and hide a save that did
        // not happen.
        Spoil("DELETE FROM user_data");
        GlobalVariable::SetGameState(state);
        MapMgr::isMapInitializeLoading = isLoading;
        LocalCache::SaveAllData();
        EXPECT_EQ(Query("SELECT * FROM user_data").size(), saves) << static_cast<int>(state) << isLoading;
    }
}

TEST_F(LocalCacheTest, SavesEitherEverythingOrNothing) {
    LocalCache::Init(kPlayer);
    LocalCache::CreateMapObjectLocalDataTable("map_object_local_data");
    PlayerModel::Data().SetCurrentGem(1);
    LocalCache::SaveAllData();
    Place(kHouse, {{0, 0}});
    PlayerModel::Data().SetCurrentGem(2);
    // Make the save fail at the last table that it writes.
    Spoil("ALTER TABLE trophyball_position RENAME TO hidden");
    // The failure must undo the tables already written, so gem stays 1 and the board's table has
    // no house. The exception reaches the caller and the failure is logged as well.
    EXPECT_ANY_THROW(LocalCache::SaveAllData());
    EXPECT_THAT(TakeLoggedFailures(), Contains(HasSubstr("Not saved")));
    EXPECT_THAT(Query("SELECT gem FROM user_data"), ElementsAre("1"));
    EXPECT_THAT(Query("SELECT id FROM map_object_local_data WHERE id > 0"), IsEmpty());

    // No change was recorded and far less than the usual waiting time has passed. The house is
    // written because the failed save left the board waiting for the next update.
    Wait(0.01, LocalCache::Update);
    EXPECT_THAT(Query("SELECT id FROM map_object_local_data WHERE id > 0"), ElementsAre("102"))
        << "the board is not lost";
    Spoil("ALTER TABLE hidden RENAME TO trophyball_position");
    // The same connection must work again after a failure, without another Init.
    LocalCache::SaveAllData();
    EXPECT_THAT(Query("SELECT gem FROM user_data"), ElementsAre("2"));
}
