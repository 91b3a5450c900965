/*
 * Checks the two JSON forms of an object's data: the one of ToJson and FromJson, which has the
 * current field names, and the saved form of ToSavedObject and FromSavedObject, which must also
 * accept older text. Objects are compared through their ToJson text, so a field lost on the way
 * shows as a difference. The key used for lookups and the placement rule are checked too.
 */
#include "storage/map_object_game_data.h"

#include <gmock/gmock.h>

#include <boost/json.hpp>

#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "storage/saved_object_json.h"

TEST(MapObjectGameData, CanBeWrittenAndReadBack) {
    const std::string plain = ToJson(MapObjectGameData());
    EXPECT_THAT(plain, testing::StartsWith(R"({"id":0,"x":0,"y":0,"current_HP":0,)"));
    EXPECT_THAT(plain,
                testing::HasSubstr(R"("stationed_List":[0,0,0,0,0],"slotUnlockList":[false,false,false,false,false])"));

    MapObjectGameData data(5);
    data.name = "Mei";
    data.sleep_TimeStamp = 1'700'000'000'000;
    data.sleeper_List = {{50101, 9}};
    data.object_list = {std::make_shared<MapObjectGameData>(6)};
    // Setting the last slot of one list and the first of the other shows that positions are kept.
    // The lists have five slots, and text with a sixth must be refused, not shortened.
    data.stationed_List[4] = 8;
    data.slotUnlockList[0] = true;
    data.msStoreDataList = {{70, 2}};
    const std::string text = ToJson(data);
    EXPECT_EQ(ToJson(FromJson<MapObjectGameData>(text)), text);
    EXPECT_THROW(FromJson<MapObjectGameData>(R"({"stationed_List": [1, 2, 3, 4, 5, 6]})"), BadJson);

    data.signState = 3;
    // 0.25 is exact in binary, so converting it back and forth cannot change the text.
    data.foundation_progress = 0.25f;
    data.object_list.clear();  // a ball's contents are saved by `ToSavedContents`
    EXPECT_EQ(ToJson(*FromSavedObject(ToSavedObject(data))), ToJson(data));
}

TEST(MapObjectGameData, IsReadFromTheBallsOfEarlierVersions) {
    // Older balls say hp where the current form says current_HP, keep sleeper_List as a string of
    // JSON, and have no signState, which must then get its default. Neighbouring fields have
    // different numbers, such as 15 and 16, so that a mix-up shows.
    const auto saved = boost::json::parse(
        R"({"id":73201,"x":1,"y":2,"status":1,"hp":3,"only_id":4,"name":"Mei","actionPoints":5,"remain_amount":6,)"
        R"("left_tap_count":7,"tap_max_mount":8,"tap_recharge_time":9,"left_spawn_count":10,"spawn_max_mount":11,)"
        R"("spawn_recharge_time":12,"dead_time":13,"delete_time":14,"left_collect_count":15,)"
        R"("current_max_collect_mount":16,"collect_recharge_time":17,"shop_id":18,"foundation_progress":1,)"
        R"("sleep_TimeStamp":1700000000000,"sleeper_List":"[{\"id\":50101,\"only_id\":9}]","level_id":19})");
    EXPECT_EQ(
        ToJson(*FromSavedObject(saved)),
        ToJson(FromJson<MapObjectGameData>(
            R"({"id":73201,"x":1,"y":2,"status":1,"current_HP":3,"only_id":4,"name":"Mei","actionPoints":5,)"
            R"("remain_amount":6,"left_tap_count":7,"tap_max_mount":8,"tap_recharge_time":9,"left_spawn_count":10,)"
            R"("spawn_max_mount":11,"spawn_recharge_time":12,"dead_time":13,"delete_time":14,"left_collect_count":15,)"
            R"("current_max_collect_mount":16,"collect_recharge_time":17,"shop_id":18,"foundation_progress":1,)"
            R"("sleep_TimeStamp":1700000000000,"sleeper_List":[{"id":50101,"only_id":9}],"level_id":19})")));
}

TEST(MapObjectGameData, HasAKeyOfPositionAndId) {
    const auto hash = [](int x, int y, int id, int onlyId) {
        return MapObjectGameDataKey{x, y, id, onlyId}.GetHashCode();
    };
    // Fixed results pin the formula. The second case uses the greatest 32-bit int, where careless
    // signed arithmetic could overflow.
    EXPECT_EQ(hash(1, 2, 3, 4), 38);
    EXPECT_EQ(hash(0, 0, 0, 2147483647), 2147483635);
    // Two keys that differ in the last part alone must not be equal.
    EXPECT_NE((MapObjectGameDataKey{1, 2, 3, 4}), (MapObjectGameDataKey{1, 2, 3, 5}));
    // Both 1 and 3 count, so comparing with 1 would not do. The first element has to name
    // std::pair, because the bare braces after it give the compiler no type.
    for (const auto& [placement, isThere] : {std::pair(0, false), {1, true}, {2, false}, {3, true}}) {
        MapObjectGameData creature;
        creature.placement = placement;
        EXPECT_EQ(creature.IsInAnniversary(), isThere) << placement;
    }
}
