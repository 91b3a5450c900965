/*
 * Checks how objects are translated between server messages, saved records and the board, and how
 * changes on the board become reports. The conversion tests parse a message from text, convert it
 * and compare single fields or the whole message. The report tests load a map, make changes
 * through the same calls as the game and read the result as short text lines. Reports are taken
 * from one shared list, so each check covers what was sent since the one before.
 */
#include <google/protobuf/text_format.h>

#include "core/scene/show_object_data.h"
#include "features/island/pieces/island_piece.h"
#include "map/objects/producers/producer_scene.h"
#include "map/removal/destroy_good_window_ui.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

using testing::ElementsAre;

namespace {

// `Message` appears only as the return type, so callers have to name it. A text that can't be
// parsed marks the test as failed, but the test goes on with whatever was read.
template <class Message>
Message Parse(const std::string& text) {
    Message message;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message));
    return message;
}

using Records = ProducerScene;

TEST_F(Records, AServerRecordIsConvertedThereAndBackUnchanged) {
    const auto ball = Parse<GameProto::Map_object_data>(R"(
        id: 72901 name: "n" hp: 1 left_tap_count: 2 tap_max_mount: 3 left_collect_count: 4 collect_max_count: 5
        left_spawn_count: 6 spawn_max_count: 7 remain_amount: 8 shop_id: 9 status: MAP_OBJECT_STATUS_LOCK
        delete_time: 10 dead_time: 11 task_id: 12 sign_state: 13
        include_objects {id: 5 left_tap_count: -1} include_objects {id: 7} include_objects {id: 5})");
    const auto record = DataConvert::ToMapObjectGameData(ball, 3, 4);
    // The debug text contains each field that is set, so one that is lost or added on the way
    // shows up as a difference. The -1 of the first content must survive as well.
    EXPECT_EQ(DataConvert::GetMapObjectData(*record).DebugString(), ball.DebugString());
    EXPECT_EQ(record->object_list.at(2)->y, 4);

    // Contents with the same id are counted together, in the order in which they first appear: 5,
    // 7, 5 becomes two of 5 and one of 7, even though the two 5s differ in their taps.
    std::vector<std::pair<int, int>> lines;
    for (const auto& line : DataConvert::GetShowDataFromTrophyBall(ball)) lines.emplace_back(line.id, line.count);
    EXPECT_THAT(lines, ElementsAre(std::pair(5, 2), std::pair(7, 1)));

    // The monster message has no id for the kind of object, so the caller supplies it. The carried
    // object becomes the first entry of `object_list`.
    const auto creature = DataConvert::ToMapObjectGameData(
        Parse<GameProto::Monster_data>("identity {only_id: 8} ap: 3 name: 'Pip' placement: 1 mount_id: 5"), kCreature);
    EXPECT_EQ(std::tuple(creature->only_id, creature->actionPoints, creature->name, creature->placement),
              std::tuple(8, 3, "Pip", 1));
    EXPECT_EQ(creature->object_list.at(0)->id, 5);
}

// The number of entries in the list tells how many slots are open, even if an entry is empty: two
// entries open two of five slots, and one holds creature 8. The time changes from seconds to
// milliseconds, and the value is beyond a signed 32-bit integer, so a narrower type on the way
// would spoil it.
TEST_F(Records, AnOutpostHasAsManyUnlockedSlotsAsTheServerLists) {
    const auto record = DataConvert::ToMapObjectGameData(
        Parse<GameProto::Map_object_data>(
            "id: 70042 outpost_building {list {only_id: 8} list {} finish_time: 4000000000}"),
        0, 0);
    EXPECT_THAT(record->stationed_List, ElementsAre(8, 0, 0, 0, 0));
    EXPECT_THAT(record->slotUnlockList, ElementsAre(true, true, false, false, false));
    EXPECT_EQ(record->sleep_TimeStamp, 4'000'000'000'000);
}

TEST_F(Records, IslandFinishTimesAreStoredInTheFieldForTheKindOfObject) {
    using Data = MapObjectGameData;
    // One `finish_time` in the message has several meanings. The kind comes from the object's row,
    // the state from the message, and the pair chooses the field: kind 3 is building in state 2
    // but has a harvest time in state 1. Row 1 is replaced in each round, so the same id stands
    // for each kind in turn. Unlike the outpost's time, the 77 is stored unscaled.
    const struct {
        int kind, state;
        std::int64_t Data::* field;
    } cases[] = {{1, 1, &Data::MSRuinRepairTimeStamp}, {2, 2, &Data::MSBuildingTimeStamp},
                 {3, 2, &Data::MSBuildingTimeStamp},   {3, 1, &Data::MSMiracleHarvestOverTimeStamp},
                 {4, 2, &Data::MSBuildingTimeStamp},   {4, 1, &Data::MSRuinRepairTimeStamp},
                 {5, 1, &Data::MSPlantOverTimeStamp}};
    for (const auto& each : cases) {
        MapObjectData row;
        row.greenHillType = each.kind;
        SetRow(TableDataMgr::MapObjectDataTable(), 1, row);
        const auto item = Parse<GameProto::Object_item>(Format("id: 1 state: {0} finish_time: 77", each.state));
        EXPECT_EQ((*DataConvert::ToMapObjectGameData(item, 0, 0)).*each.field, 77) << each.kind << " " << each.state;
    }
}

TEST_F(Records, PositionsOfFloatingObjectsAreSavedInThousandths) {
    Load(TestMap::Lawn(3, 3));
    const MapObject& creature = MapMgr::AddMapObjectOnPosition(Vec3{1.2345f, -0.5f, 0}, kCreature);
    const auto record = DataConvert::ToMapObjectGameData(creature);
    // 1.2345 is stored as 1234, not 1235. Negative positions keep their sign.
    EXPECT_EQ(Point(record->x, record->y), Point(1234, -500));
    EXPECT_EQ(record->only_id, creature.MonsterOnlyId());
}

TEST_F(Records, ChangesAreSentOnceAndSeparatelyFromSignChanges) {
    Load(TestMap::Lawn(3, 1).With({0, 0}, kTree).With({1, 0}, kHerb).With({2, 0}, kCrystal));
    // The delete report names the tree alone, so starting an update drops the crystal from the one
    // begun before. The second of each pair of equal calls adds no report: the sign is already
    // set, and the list is empty once sent.
    DataConvert::StartAddObjectUpdate(*At(2, 0), true);
    DataConvert::StartAddObjectUpdate(*At(0, 0), false);
    At(1, 0)->SetSignStateToNo(MapObjectSignStateEnum::Collect, kHerb);
    At(1, 0)->SetSignStateToNo(MapObjectSignStateEnum::Collect, kHerb);
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_DELETE);
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_DELETE);
    EXPECT_THAT(Reports(), ElementsAre("9: -20102@1,0 +20102@1,0", "3: -20202@0,0"));

    // The tree is added twice but appears once. Delayed objects share one report, with all
    // removals ahead of the additions.
    for (const int x : {0, 2, 0}) DataConvert::AddDelayMapObject(*At(x, 0));
    DataConvert::SendDelayDataToServer();
    EXPECT_THAT(Reports(), ElementsAre("1: -20202@0,0 -10101@2,0 +20202@0,0 +10101@2,0"));
}

TEST_F(Records, ObjectsRemovedTogetherAreAllReported) {
    Load(TestMap::Lawn(3, 1).With({0, 0}, 10101).With({1, 0}, 10102).With({2, 0}, 10103));
    const auto remove = [](int x) {
        UIMgr::ShowUI<DestroyGoodWindowUI>("DestroyGoodWindowUI", Ref<MapObject>(At(x, 0)))->OnOkButtonClick();
        UIMgr::HideUI("DestroyGoodWindowUI");
    };
    // Removal isn't finished when the window is confirmed, so several can be under way together.
    // Each needs a report of its own, and an object that is gone by then must not be reported a
    // second time.
    remove(0);
    Run(3);
    remove(1);
    remove(2);
    MapMgr::RemoveMapObjectEntity(2, 0);
    RunSeconds(2);
    EXPECT_THAT(Reports(), ElementsAre("3: -10101@0,0", "3: -10102@1,0")) << "the third object had been removed before";
}

TEST_F(Records, AnIslandPlantReportsItsRemainingTimeOrItsStock) {
    constexpr int kField = 95304;
    Load(TestMap::Lawn(5, 5).With({1, 2}, kField), GameState::MountainsSeas);
    MapObject& field = *At(1, 2);
    IslandPiece::Of(field).SetStoreDataList({});  // removes the ripe harvest with which a new field starts
    IslandPiece::Of(field).PlantTimeFormData().overTimeStamp = kStart + 5;
    EXPECT_EQ(DataConvert::GetMSMapObjectData(field).finish_time(), kStart + 5);

    // The finish time set above is still there, but with harvests in stock the message carries the
    // stock instead, and the time comes back as 0.
    IslandPiece::Of(field).SetStoreDataList({{96101, 2}});
    const auto miracle = DataConvert::ToMapObjectGameData(
        Parse<GameProto::Object_item>("id: 93308 star: 2 exp: 3 building_count: 4 available_count: 5"), 0, 0);
    EXPECT_EQ(std::tuple(miracle->MSStarLevel, miracle->MSExp, miracle->MSSeatCount, miracle->MSAvailableCollected),
              std::tuple(2, 3, 4, 5));

    const auto info = DataConvert::GetMSAddObjData(field);
    EXPECT_EQ(std::pair(info.coord().x(), info.coord().y()), std::pair(1u, 2u));
    // The coordinates stand beside the object in the message, not inside it, so they are passed on
    // separately.
    const auto record = DataConvert::ToMapObjectGameData(info.object(), 1, 2);
    EXPECT_EQ(std::pair(record->id, record->MSPlantOverTimeStamp), std::pair(kField, std::int64_t{0}));
    ASSERT_EQ(record->msStoreDataList.size(), 1u);
    EXPECT_EQ(std::pair(record->msStoreDataList[0].id, record->msStoreDataList[0].count), std::pair(96101, 2));
}

}  // namespace
