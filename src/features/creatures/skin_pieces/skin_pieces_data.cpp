/*
 * Links a kind of skin piece to its config row and, if exactly one skin can be made from it, to
 * that skin.
 */
#include "features/creatures/skin_pieces/skin_pieces_data.h"

#include "config/rows/loot_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "map/creatures/looks/monster_skin_model.h"

SkinPiecesDataClass::SkinPiecesDataClass(int id)
    : piecesId(id), skinPiecesData(TableDataMgr::GetSingleMonsterSkinPieceData(id)) {
    // Otherwise `skinData` stays null, and `Refresh` then sets `exitSkin` to false.
    if (!skinPiecesData || skinPiecesData->mergeSkinList.size() != 1) return;
    const RateItem& only = *skinPiecesData->mergeSkinList[0];
    skinData = TableDataMgr::GetSingleMonsterSkinData(only.id);
}

void SkinPiecesDataClass::Refresh() {
    exitSkin = skinData && MonsterSkinModel::GetSkinState(skinData->id);
}
