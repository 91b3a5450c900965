// The part of `RecordConversions` that reads the island's objects.

#include <map>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/record_conversions.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"

namespace {

// Values of `MapObjectGameData::status`. They matter for miracles and ruined factories, whose
// finish time belongs to a different field in each state.
constexpr int kStateNormal = 1, kStateLocked = 2;

/// Returns the record's field for the finish time that the server sends, or null if the object has none.
std::int64_t* FinishTimeOf(MapObjectGameData& record) {
    // An id without a row counts as type 0 instead of dereferencing null.
    const auto row = TableDataMgr::GetSingleMapObjectData(record.id);
    switch (row ? row->greenHillType : 0) {
        case MapObjectData::kRuin:
            return &record.MSRuinRepairTimeStamp;
        case MapObjectData::kBuilding:
            return &record.MSBuildingTimeStamp;
        case MapObjectData::kMiracle:
            return record.status == kStateLocked ? &record.MSBuildingTimeStamp : &record.MSMiracleHarvestOverTimeStamp;
        case MapObjectData::kRuinedFactory:
            if (record.status == kStateLocked) return &record.MSBuildingTimeStamp;
            // In any state other than locked and normal, a ruined factory has no finish time, and
            // the caller then drops the server's value.
            return record.status == kStateNormal ? &record.MSRuinRepairTimeStamp : nullptr;
        case MapObjectData::kPlant:
            return &record.MSPlantOverTimeStamp;
        default:
            return nullptr;
    }
}

}  // namespace

RecordConversions::Saved RecordConversions::ToMapObjectGameData(const GameProto::Object_item& data, int x, int y) {
    auto record = std::make_shared<MapObjectGameData>(static_cast<int>(data.id()));
    record->x = x;
    record->y = y;
    // Has to be set before `FinishTimeOf` is called below, which reads `status` to choose the
    // field.
    record->status = data.state();
    record->MSStarLevel = static_cast<int>(data.star());
    record->MSExp = static_cast<int>(data.exp());
    record->MSFoxType = data.fox_type();
    record->MSSeatCount = static_cast<int>(data.building_count());
    record->MSAvailableCollected = static_cast<int>(data.available_count());
    // The copy into a `std::map` sorts the stock by id, because a protobuf map has no fixed order.
    // A stock of {7: 2, 3: 1} always gives the list {3, 1}, {7, 2}.
    for (const auto& [id, count] : std::map<unsigned, unsigned>(data.stock().begin(), data.stock().end())) {
        record->msStoreDataList.push_back({static_cast<int>(id), static_cast<int>(count)});
    }
    if (std::int64_t* finish = FinishTimeOf(*record)) *finish = data.finish_time();
    // The special ball is recognized by its id, not by its type in the table, so it is handled
    // apart from `FinishTimeOf`.
    if (record->id == MapObject::OBJECT_ID_SPECIAL_BALL) record->MSSpecialTime = data.finish_time();
    return record;
}
