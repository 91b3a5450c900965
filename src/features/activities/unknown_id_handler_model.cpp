#include "features/activities/unknown_id_handler_model.h"

#include "config/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/dm_data_id.h"
#include "monsters/skin_pieces_model.h"

bool UnknownIDHandlerModel::CheckIDExit(int id) {
    return IsDMDataID(id) || SkinPiecesModel::IsSkinPiece(id) || TableDataMgr::GetSingleMapObjectData(id);
}
