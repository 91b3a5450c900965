/*
 * Decides whether the client knows an item id: a match among the `DMDataID` values, the skin
 * pieces or the map objects is enough.
 */
#include "features/activities/unknown_id_handler_model.h"

#include "config/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/dm_data_id.h"
#include "monsters/skin_pieces_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"

bool UnknownIDHandlerModel::CheckIDExit(int id) {
    return IsDMDataID(id) || SkinPiecesModel::IsSkinPiece(id) || TableDataMgr::GetSingleMapObjectData(id);
}

std::shared_ptr<Picture> UnknownIDHandlerModel::GetUnknownIDSprite() {
    return UISpriteAtlasMgr::LoadSprite("missing", "");  // STUB
}
