/*
 * Translates between live board objects, `MapObjectGameData` records and protocol messages. A live
 * object first becomes a record through one `CommonPart`, and from there either a message or, with
 * more fields, a local database entry. Messages come back through the other `CommonPart`. What
 * differs by kind is left to the `Save`, `Report` and `Read` functions of `ObjectKind`, which run
 * after the common fields are filled. The contents of an object are converted by recursion.
 */
#include "map/reports/record_conversions.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "core/basics/saturated.h"
#include "core/scene/show_object_data.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "map/merge/merge_data.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"

using GameProto::Map_object_data;

namespace {

int Whole(float seconds) {
    return Saturated(seconds);
}

/// Returns the position of a floating object as it is saved: in thousandths of a world unit.
Point SkyPlace(const MapObject& object) {
    const Vec3 position = object.Object().Position();
    // The casts cut towards zero: 1.2345 is saved as 1234 and -0.5678 as -567.
    return {static_cast<int>(position.x * 1000), static_cast<int>(position.y * 1000)};
}

/// Returns the fields that the server and the local databases both store.
MapObjectGameData CommonPart(const MapObject& object) {
    MapObjectGameData record(object.Id());
    record.current_HP = static_cast<int>(object.CurrentHP());
    record.status = object.MapObjectStatus();
    record.signState = object.MapObjectSignState();
    record.remain_amount = object.Remain_amount();
    record.left_tap_count = object.ClickOutPutCurrentMount();
    record.tap_max_mount = object.ClickOutPutMaxMount();
    record.left_collect_count = object.CurrentCollectMount();
    record.current_max_collect_mount = object.CurrentMaxCollectMount();
    record.left_spawn_count = object.DerivativeCurrentMount();
    record.spawn_max_mount = object.DerivativeCurrentMaxMount();
    record.dead_time = Whole(object.SurvivalTime());
    // The remaining life as a point in time: with 60 seconds left at time 1000, this is 1060. It
    // uses the rounded `dead_time`, so the two fields agree.
    record.delete_time = TimerMgr::GetSeconds() + record.dead_time;
    if (object.OfferedData() && object.OfferedData()->originData) record.shop_id = object.OfferedData()->originData->id;
    // Copies the pointers, not the contents, so the record shares its content records with the
    // ball.
    if (object.TrophyBallData()) record.object_list = object.TrophyBallData()->object_list;
    // Runs last, so a kind finds the common fields filled and may replace them.
    object.Kind().Save(object, record);
    return record;
}

// Reads neither `include_objects` nor the fields of a particular kind. A caller that needs them
// has to add them.
RecordConversions::Saved CommonPart(const Map_object_data& data, int x, int y) {
    auto record = std::make_shared<MapObjectGameData>(static_cast<int>(data.id()));
    record->x = x;
    record->y = y;
    record->name = data.name();
    record->current_HP = static_cast<int>(data.hp());
    record->status = data.status();
    record->signState = static_cast<int>(data.sign_state());
    record->remain_amount = static_cast<int>(data.remain_amount());
    record->left_tap_count = data.left_tap_count();
    record->tap_max_mount = data.tap_max_mount();
    record->left_collect_count = data.left_collect_count();
    record->current_max_collect_mount = data.collect_max_count();
    record->left_spawn_count = data.left_spawn_count();
    record->spawn_max_mount = data.spawn_max_count();
    record->dead_time = static_cast<int>(data.dead_time());
    record->delete_time = static_cast<int>(data.delete_time());
    record->taskID = static_cast<int>(data.task_id());
    record->shop_id = static_cast<int>(data.shop_id());
    return record;
}

// Negative values become 0. A plain cast would turn -1 into 4294967295.
unsigned Unsigned(int value) {
    return static_cast<unsigned>(std::max(value, 0));
}

void SaveCreature(const MapObject& creature, MapObjectGameData& record) {
    record.name = creature.MonsterName();
    record.anniversaryAP = creature.AnniversaryAP();
    record.placement = creature.Placement();
    const int carried = creature.CarriedArticleId();
    // An id of 0 means that the creature carries nothing.
    if (carried == 0) return;
    // On the anniversary map the load is saved as a bare id. Elsewhere it becomes a record in
    // `object_list`, as if it were the content of a trophy ball.
    if (IsIn(GameState::AnniversaryScene)) {
        record.anniversaryMountId = carried;
    } else {
        record.object_list = {RecordConversions::ConvetTrophyBallDataById(carried)};
    }
}

}  // namespace

// --- places

GameProto::Coord RecordConversions::GetCoord(Point itemPoint) {
    GameProto::Coord coord;  // negative coordinates become huge numbers, which refer to no cell
    coord.set_x(static_cast<std::uint32_t>(itemPoint.x));
    coord.set_y(static_cast<std::uint32_t>(itemPoint.y));
    return coord;
}

GameProto::Coord_data RecordConversions::GetCoordData(int id, Point point) {
    GameProto::Coord_data data;
    data.set_id(id);
    *data.mutable_coord() = GetCoord(point);
    return data;
}

// The id and the cell form a nested `Coord_data`, and only the count is a field of its own.
GameProto::Coord_stock_data RecordConversions::GetCoordStockData(int id, Point point, int count) {
    GameProto::Coord_stock_data data;
    *data.mutable_coord() = GetCoordData(id, point);
    data.set_count(count);
    return data;
}

GameProto::Add_object_info RecordConversions::GetAddObjData(const MapObject& obj) {
    GameProto::Add_object_info info;
    *info.mutable_coord() = GetCoord(obj.StaticPos());
    *info.mutable_object() = GetMapObjectData(obj);
    return info;
}

// A floating object is on no cell, so it is identified by `SkyOnlyId` and placed in thousandths of
// a world unit.
GameProto::Sky_data RecordConversions::ToSkyData(const MapObject& mapObject) {
    GameProto::Sky_data data;
    const Point place = SkyPlace(mapObject);
    data.set_only_id(mapObject.SkyOnlyId());
    data.set_x(place.x);
    data.set_y(place.y);
    *data.mutable_object() = GetMapObjectData(mapObject);
    return data;
}

// --- for the server

Map_object_data RecordConversions::GetMapObjectData(const MapObject& mapObject) {
    Map_object_data data = GetMapObjectData(CommonPart(mapObject));
    // Has to follow the conversion, which has already written the record's name. The name of the
    // scene object replaces it.
    data.set_name(mapObject.Object().Name());
    return data;
}

// Counts and times that the message stores as unsigned go through `Unsigned`, so a negative value
// arrives as 0.
Map_object_data RecordConversions::GetMapObjectData(const MapObjectGameData& gameData) {
    Map_object_data data = GetMapObjectData(gameData.id);
    data.set_name(gameData.name);
    data.set_hp(Unsigned(gameData.current_HP));
    data.set_status(static_cast<GameProto::MAP_OBJECT_STATUS>(gameData.status));
    data.set_sign_state(gameData.signState);
    data.set_remain_amount(Unsigned(gameData.remain_amount));
    data.set_left_tap_count(gameData.left_tap_count);
    data.set_tap_max_mount(gameData.tap_max_mount);
    data.set_left_collect_count(gameData.left_collect_count);
    data.set_collect_max_count(gameData.current_max_collect_mount);
    data.set_left_spawn_count(gameData.left_spawn_count);
    data.set_spawn_max_count(gameData.spawn_max_mount);
    data.set_dead_time(Unsigned(gameData.dead_time));
    data.set_delete_time(Unsigned(gameData.delete_time));
    data.set_task_id(gameData.taskID);
    data.set_shop_id(Unsigned(gameData.shop_id));
    // Converts contents of contents too, and ends at records with an empty `object_list`. A record
    // must therefore never contain itself.
    for (const auto& content : gameData.object_list) *data.add_include_objects() = GetMapObjectData(*content);
    // A `signState` of 0 means a new object, which has no state to report.
    if (gameData.signState != 0) ObjectKind::Of(gameData.id).Report(gameData, data);
    return data;
}

// Sets nothing but the id. This is the base of the fuller conversions and is enough for the
// contents of a new trophy ball.
Map_object_data RecordConversions::GetMapObjectData(int id) {
    Map_object_data data;
    data.set_id(id);
    return data;
}

Map_object_data RecordConversions::GetMapObjectData(const std::vector<int>& rewardList) {
    // The ball's own id depends on its contents. Each reward becomes an entry of its own, so {4,
    // 4} gives two entries rather than a count.
    Map_object_data ball = GetMapObjectData(TrophyBallMgr::GetTrophyBallID(rewardList));
    for (const int id : rewardList) *ball.add_include_objects() = GetMapObjectData(id);
    return ball;
}

// --- for the local databases

RecordConversions::Saved RecordConversions::ToMapObjectGameData(const MapObject& mapObject) {
    // Starts with the fields shared with the server and adds those that only the local databases
    // need.
    auto record = std::make_shared<MapObjectGameData>(CommonPart(mapObject));
    const bool floats = mapObject.IsFloatingObject();
    // The meaning of x and y depends on the object: thousandths of a world unit if it floats,
    // otherwise its cell. Code that loads the record has to make the same distinction.
    const Point place = floats ? SkyPlace(mapObject) : mapObject.StaticPos();
    record->x = place.x;
    record->y = place.y;
    // Other objects keep the record's default `only_id`.
    if (mapObject.IsMonster() || (floats && mapObject.SavePosition())) record->only_id = mapObject.MonsterOnlyId();
    record->level_id = mapObject.Level();
    record->actionPoints = mapObject.CurrentAP();
    record->tap_recharge_time = Whole(mapObject.ClickOutPutCooldownCurrentTime());
    record->spawn_recharge_time = Whole(mapObject.DerivativeTimeLeft());
    record->collect_recharge_time = Whole(mapObject.CollectChargeTime());

    // Has to follow `CommonPart`, because a carried article replaces the `object_list` that was
    // filled there.
    if (mapObject.IsMonster()) SaveCreature(mapObject, *record);
    return record;
}

RecordConversions::Saved RecordConversions::ToMapObjectGameData(const Map_object_data& data, int x, int y) {
    const Saved record = CommonPart(data, x, y);
    // The contents have no place of their own and take over the x and y of their container.
    for (const auto& content : data.include_objects())
        record->object_list.push_back(ToMapObjectGameData(content, x, y));
    // Runs after the contents are added, so the kind sees the whole record.
    ObjectKind::Of(record->id).Read(data, *record);
    return record;
}

RecordConversions::Saved RecordConversions::ToMapObjectGameData(const GameProto::Sky_data& data) {
    // x and y are passed on unchanged, so they stay in the thousandths that `ToSkyData` writes.
    const Saved record = CommonPart(data.object(), data.x(), data.y());
    record->only_id = static_cast<int>(data.only_id());
    return record;
}

// The kind comes from the `id` parameter, not from the message's identity. The record gets no x
// and y here, so the caller has to place the creature.
RecordConversions::Saved RecordConversions::ToMapObjectGameData(const GameProto::Monster_data& monster_data, int id) {
    auto record = std::make_shared<MapObjectGameData>(id);
    record->only_id = static_cast<int>(monster_data.identity().only_id());
    record->actionPoints = static_cast<int>(monster_data.ap());
    record->name = monster_data.name();
    record->placement = static_cast<int>(monster_data.placement());
    // A `mount_id` of 0 means no load, and `object_list` then stays empty.
    if (const auto carried = static_cast<int>(monster_data.mount_id()))
        record->object_list = {ConvetTrophyBallDataById(carried)};
    return record;
}

// --- trophy balls

Map_object_data RecordConversions::GetTrophyBallList(Point, const std::vector<int>& entityIdList, bool) {
    // The place and the flag have no influence: the result depends on the ids alone.
    return GetMapObjectData(entityIdList);
}

RecordConversions::Saved RecordConversions::ConvetTrophyBallDataById(int entityID, int key) {
    auto record = std::make_shared<MapObjectGameData>(entityID);
    // The key travels in `shop_id`, which is also where an offered object keeps the id of its
    // offer.
    record->shop_id = key;
    return record;
}

int RecordConversions::CalculateTrophyBallID(const Map_object_data& serverData) {
    return TrophyBallMgr::GetTrophyBallID(serverData);
}

std::vector<ShowObjectData> RecordConversions::GetShowDataFromTrophyBall(const Map_object_data& serverData) {
    std::vector<int> ids;
    // Looks only at the direct contents. Ids 4, 9, 4 give two lines: article 4 with count 2, then
    // article 9 with count 1.
    for (const auto& content : serverData.include_objects()) ids.push_back(static_cast<int>(content.id()));
    std::vector<ShowObjectData> lines;
    for (const Article& article : GetArticleList(ids)) lines.emplace_back(article.id, article.count);
    return lines;
}

// --- creatures

GameProto::Monster_data RecordConversions::GetServerMonsterData(const MapObject& obj) {
    // Leaves `mount_id` unset, so a carried load is not part of this message.
    GameProto::Monster_data data;
    data.mutable_identity()->set_only_id(obj.MonsterOnlyId());
    data.mutable_identity()->set_monster_id(obj.Id());
    data.set_name(obj.MonsterName());
    data.set_ap(Unsigned(obj.CurrentAP()));
    data.set_placement(obj.Placement());
    return data;
}

std::optional<GameProto::Monster_identity_data> RecordConversions::GetMonsterIdentityData(const MapObject& mapObject) {
    // Returns a value only for creatures. Other objects log an error and give an empty result, so
    // callers have to check it before use.
    if (mapObject.IsMonster()) return GetServerMonsterData(mapObject).identity();
    Debug::LogError("从MapObject中获取服务器需要的失败，不是龙");
    return {};
}

MonsterIDData RecordConversions::GetMonsterIDData(const MapObject& mapObject) {
    return {.id = mapObject.Id(), .only_id = mapObject.MonsterOnlyId()};
}

MonsterIDData RecordConversions::GetMonsterIDData(const GameProto::Monster_identity_data& serverData) {
    return {.id = static_cast<int>(serverData.monster_id()), .only_id = static_cast<int>(serverData.only_id())};
}

// --- articles

std::vector<Article> RecordConversions::GetArticleList(const RowList<int>& itemPoint) {
    std::vector<Article> articles;
    // Reads the list as pairs of id and count: {10, 2, 11, 5} gives 2 of article 10 and 5 of
    // article 11. A single number left at the end is ignored. Writing `i + 1 < size` instead of `i
    // < size - 1` keeps an empty list from wrapping.
    for (std::size_t i = 0; i + 1 < itemPoint.size(); i += 2) articles.push_back({itemPoint[i], itemPoint[i + 1]});
    return articles;
}

// Unlike the `RowList` overload, this one takes each number as an id and counts how often it
// occurs. A list of pairs passed here would have its counts taken for ids. {4, 9, 4} gives {4, 2},
// {9, 1}, in the order of first appearance.
std::vector<Article> RecordConversions::GetArticleList(const std::vector<int>& dataList) {
    std::vector<Article> articles;
    for (const int id : dataList) {
        const auto known = std::ranges::find(articles, id, &Article::id);
        if (known == articles.end()) {
            articles.push_back({id, 1});
        } else {
            ++known->count;
        }
    }
    return articles;
}
