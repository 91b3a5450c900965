// The part of `RecordConversions` for the island.

#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/record_conversions.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"

namespace {

// Only x and y are sent; z is dropped.
void SetPosition(GameProto::Position& position, Vec3 place) {
    position.set_x(place.x);
    position.set_y(place.y);
}

}  // namespace

// Describes the object as it is at the time of the call, so a change has to be applied before the
// object is converted for a report.
GameProto::Object_item RecordConversions::GetMSMapObjectData(const MapObject& mapObject) {
    GameProto::Object_item item;
    item.set_id(mapObject.Id());
    item.set_state(static_cast<GameProto::Object_state>(mapObject.MapObjectStatus()));
    const IslandPiece& piece = IslandPiece::Of(mapObject);
    // Other kinds of pieces, and pieces without upgrade data, leave the star at its default of 0.
    if ((piece.IsMiracle() || piece.IsRuinedFactory()) && piece.MSUpgradeData()) {
        item.set_star(piece.MSUpgradeData()->starLevel);
    }
    const bool takesFoxes = piece.IsRuinedFactory() || piece.IsBuilding() || piece.IsMiracleRuin() || piece.IsRuin();
    if (const FoxData* fox = takesFoxes ? MSModel::FoxIsWorking(mapObject) : nullptr) {
        item.set_fox_type(static_cast<GameProto::Fox_type>(fox->foxType));
        item.set_finish_time(fox->timer.overTimeStamp);
    }
    // A piece with a store sends no miracle or plant time. All timers share the one finish_time
    // field, so a time set here replaces one set for a fox.
    if (!piece.HasStore()) {
        if (piece.IsMiracle()) item.set_finish_time(piece.MiracleTimeFormData().overTimeStamp);
        if (piece.IsPlant()) item.set_finish_time(piece.PlantTimeFormData().overTimeStamp);
    }
    // Articles with the same id are added up: counts of 2 and 3 are sent as 5.
    for (const Article& article : piece.StoreDataList()) (*item.mutable_stock())[article.id] += article.count;
    item.set_available_count(piece.IsPlant() ? piece.PlantAmount() : piece.RuinsAmount());
    return item;
}

GameProto::Davidiv_object_info RecordConversions::GetMSAddObjData(const MapObject& obj) {
    GameProto::Davidiv_object_info info;
    *info.mutable_coord() = GetCoord(obj.StaticPos());
    *info.mutable_object() = GetMSMapObjectData(obj);
    return info;
}

GameProto::Davidiv_add_floating RecordConversions::GetMSFloatingData(Vec3 postion, const std::vector<int>& idList) {
    GameProto::Davidiv_add_floating floating;
    // The new ball must already be in the list and is not counted: with 4 balls listed, 3 is sent.
    // An empty list would wrap around to a huge number.
    floating.set_cur_count(static_cast<std::uint32_t>(TrophyBallMgr::allTrophyBallList().size() - 1));
    SetPosition(*floating.mutable_item()->mutable_position(), postion);
    // The message maps ids to counts, so the list 5, 5, 8 becomes two of 5 and one of 8.
    for (const int id : idList) ++(*floating.mutable_item()->mutable_content())[id];
    return floating;
}

GameProto::Davidiv_special_offer_item RecordConversions::GetMSSpecialOfferData(const MapObject& mapobject) {
    GameProto::Davidiv_special_offer_item offer;
    SetPosition(*offer.mutable_position(), mapobject.Object().Position());
    const IslandPiece& piece = IslandPiece::Of(mapobject);
    // The first stored article is the offered object. Without a store the id stays at its default
    // of 0.
    if (piece.HasStore()) offer.set_id(piece.StoreDataList().front().id);
    offer.set_expire_time(piece.MSSpecailBallTimeForm().overTimeStamp);
    return offer;
}
