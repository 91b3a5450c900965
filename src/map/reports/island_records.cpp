// The part of `RecordConversions` for the island.
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/ms_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/record_conversions.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"

namespace {

// `FinishTimeOf` compares these with the record's `status`, so the status has to be filled in
// before it is called.
constexpr int kStateNormal = 1, kStateLocked = 2;

/// Returns the record's field for the finish time that the server sends, or null if the object has none.
std::int64_t* FinishTimeOf(MapObjectGameData& record) {
    const auto row = TableDataMgr::GetSingleMapObjectData(record.id);
    switch (row ? row->greenHillType : 0) {
        case MapObject::kRuin:
            return &record.MSRuinRepairTimeStamp;
        case MapObject::kBuilding:
            return &record.MSBuildingTimeStamp;
        case MapObject::kMiracle:
            // A locked miracle is timed as a building, and in any other state by its harvest.
            return record.status == kStateLocked ? &record.MSBuildingTimeStamp : &record.MSMiracleHarvestOverTimeStamp;
        case MapObject::kRuinedFactory:
            if (record.status == kStateLocked) return &record.MSBuildingTimeStamp;
            return record.status == kStateNormal ? &record.MSRuinRepairTimeStamp : nullptr;
        case MapObject::kPlant:
            return &record.MSPlantOverTimeStamp;
        default:
            return nullptr;
    }
}

// The message is flat, so z is dropped.
void SetPosition(GameProto::Position& position, Vec3 place) {
    position.set_x(place.x);
    position.set_y(place.y);
}

}  // namespace

// The message has a single `finish_time`, which is filled from the timer that fits the object: the
// working fox, the miracle or the plant. `FinishTimeOf` makes the reverse choice when a record is
// read.
GameProto::Object_item RecordConversions::GetMSMapObjectData(const MapObject& mapObject) {
    GameProto::Object_item item;
    item.set_id(mapObject.Id());
    item.set_state(static_cast<GameProto::Object_state>(mapObject.MapObjectStatus()));
    // The upgrade data can be null even for these kinds, and the star then stays unset.
    if ((mapObject.IsMiracle() || mapObject.IsRuinedFactory()) && mapObject.mSUpgradeData) {
        item.set_star(mapObject.mSUpgradeData->starLevel);
    }
    const bool takesFoxes =
        mapObject.IsRuinedFactory() || mapObject.IsBuilding() || mapObject.IsMiracleRuin() || mapObject.IsRuin();
    // `FoxIsWorking` is asked only for kinds that take foxes. If no fox works there, both the fox
    // type and its finish time stay unset.
    if (const FoxData* fox = takesFoxes ? MSModel::FoxIsWorking(mapObject) : nullptr) {
        item.set_fox_type(static_cast<GameProto::Fox_type>(fox->foxType));
        item.set_finish_time(fox->timer.overTimeStamp);
    }
    // A miracle or plant that still holds stock sends no time of its own.
    if (!mapObject.HasStore()) {
        if (mapObject.IsMiracle()) item.set_finish_time(mapObject.MiracleTimeFormData().overTimeStamp);
        if (mapObject.IsPlant()) item.set_finish_time(mapObject.PlantTimeFormData().overTimeStamp);
    }
    // Adds up entries with the same id, since the map holds one count per article: {5, 2} and {5,
    // 1} are sent as 5: 3. A new key starts at 0.
    for (const Article& article : mapObject.storeDataList) (*item.mutable_stock())[article.id] += article.count;
    // One field serves both counts. Everything that is not a plant reports `RuinsAmount`.
    item.set_available_count(mapObject.IsPlant() ? mapObject.PlantAmount() : mapObject.RuinsAmount());
    return item;
}

GameProto::Davidiv_object_info RecordConversions::GetMSAddObjData(const MapObject& obj) {
    GameProto::Davidiv_object_info info;
    *info.mutable_coord() = GetCoord(obj.StaticPos());
    *info.mutable_object() = GetMSMapObjectData(obj);
    return info;
}

RecordConversions::Saved RecordConversions::ToMapObjectGameData(const GameProto::Object_item& data, int x, int y) {
    auto record = std::make_shared<MapObjectGameData>(static_cast<int>(data.id()));
    record->x = x;
    record->y = y;
    record->status = data.state();
    record->MSStarLevel = static_cast<int>(data.star());
    record->MSExp = static_cast<int>(data.exp());
    record->MSFoxType = data.fox_type();
    record->MSSeatCount = static_cast<int>(data.building_count());
    record->MSAvailableCollected = static_cast<int>(data.available_count());
    // Sorting by id makes the saved list independent of the protobuf map's iteration order.
    for (const auto& [id, count] : std::map<unsigned, unsigned>(data.stock().begin(), data.stock().end())) {
        record->msStoreDataList.push_back({static_cast<int>(id), static_cast<int>(count)});
    }
    // A kind without a finish time gives null, and the value is ignored. For a plant, it goes to
    // `MSPlantOverTimeStamp`.
    if (std::int64_t* finish = FinishTimeOf(*record)) *finish = data.finish_time();
    if (record->id == MapObject::OBJECT_ID_SPECIAL_BALL) record->MSSpecialTime = data.finish_time();
    return record;
}

GameProto::Davidiv_add_floating RecordConversions::GetMSFloatingData(Vec3 postion, const std::vector<int>& idList) {
    GameProto::Davidiv_add_floating floating;
    // One less than the length of the list, so three listed balls give 2. The list must hold at
    // least one ball when this is called, because the unsigned subtraction would wrap at 0.
    floating.set_cur_count(static_cast<std::uint32_t>(TrophyBallMgr::allTrophyBallList().size() - 1));
    SetPosition(*floating.mutable_item()->mutable_position(), postion);
    // Counts repeated ids: {4, 4, 9} becomes 4: 2 and 9: 1.
    for (const int id : idList) ++(*floating.mutable_item()->mutable_content())[id];
    return floating;
}

GameProto::Davidiv_special_offer_item RecordConversions::GetMSSpecialOfferData(const MapObject& mapobject) {
    GameProto::Davidiv_special_offer_item offer;
    // The offer floats, so its place is a world position rather than a cell.
    SetPosition(*offer.mutable_position(), mapobject.Object().Position());
    // `front` needs a filled list, hence the check. Only the first article is named in the offer.
    if (mapobject.HasStore()) offer.set_id(mapobject.storeDataList.front().id);
    offer.set_expire_time(mapobject.msSpecailBallTimeForm.overTimeStamp);
    return offer;
}
