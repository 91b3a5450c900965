#include "features/activities/unknown_id_handler_model.h"

#include <algorithm>

#include "config/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/dm_data_id.h"
#include "monsters/skin_pieces_model.h"

bool UnknownIDHandlerModel::CheckIDExit(int id) {
    return IsDMDataID(id) || std::ranges::count(SkinPiecesModel::skinPiecesIdList, id) > 0 ||
           TableDataMgr::GetSingleMapObjectData(id);
}
