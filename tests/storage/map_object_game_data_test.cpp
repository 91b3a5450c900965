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
    data.stationed_List[4] = 8;
    data.slotUnlockList[0] = true;
    data.msStoreDataList = {{70, 2}};
    const std::string text = ToJson(data);
    EXPECT_EQ(ToJson(FromJson<MapObjectGameData>(text)), text);
    EXPECT_THROW(FromJson<MapObjectGameData>(R"({"stationed_List": [1, 2, 3, 4, 5, 6]})"), BadJson);

    data.signState = 3;
    data.foundation_progress = 0.25f;
    EXPECT_EQ(ToSavedObject(*FromSavedObject(ToSavedObject(data))), ToSavedObject(data));
}

TEST(MapObjectGameData, HasAKeyOfPositionAndId) {
    const auto hash = [](int x, int y, int id, int onlyId) {
        return MapObjectGameDataKey{x, y, id, onlyId}.GetHashCode();
    };
    EXPECT_EQ(hash(1, 2, 3, 4), 38);
    EXPECT_EQ(hash(0, 0, 0, 2147483647), 2147483635);
    EXPECT_NE((MapObjectGameDataKey{1, 2, 3, 4}), (MapObjectGameDataKey{1, 2, 3, 5}));
    for (const auto& [placement, isThere] : {std::pair(0, false), {1, true}, {2, false}, {3, true}}) {
        MapObjectGameData creature;
        creature.placement = placement;
        EXPECT_EQ(creature.IsInAnniversary(), isThere) << placement;
    }
}
