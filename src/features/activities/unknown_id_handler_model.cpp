#include "features/activities/unknown_id_handler_model.h"

#include "config/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/dm_data_id.h"
#include "monsters/skin_pieces_model.h"

bool UnknownIDHandlerModel::CheckIDExit(int id) {
    return IsDMDataID(id) || SkinPiecesModel::IsSkinPiece(id) || TableDataMgr::GetSingleMapObjectData(id);
}

bool UnknownIDHandlerModel::CheckDefenseHasUnknownID(
    const google::protobuf::RepeatedPtrField<GameProto::Monster_data>& army) {
    return std::ranges::any_of(army, [](const GameProto::Monster_data& creature) {
        const int id = static_cast<int>(creature.identity().monster_id());
        return id != 0 && !CheckIDExit(id);
    });
}

void UnknownIDHandlerModel::CheckMapDataChangeUnknownID(google::protobuf::RepeatedPtrField<GameProto::Grid_data>&) {
}  // STUB
