/*
 * Both lookups start from the shared `SeallockId`: one checks for the following id, the other
 * finds where the current area's key item belongs.
 */
#include "map/land/next_seal.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "map/board/map_mgr.h"

int NextSeal::NextSeallockId() {
    return TableDataMgr::GetSingleExpansionMapUnlockData(SeallockId + 1) ? SeallockId + 1 : -1;
}

NextSeal::KeyPlace NextSeal::CurrentKeyPlace() {
    if (!IsIn(GameState::AnniversaryScene) || !IsSeallockEffective) return {};
    const auto seal = TableDataMgr::GetSingleExpansionMapUnlockData(SeallockId);
    const auto key = seal ? TableDataMgr::GetSingleMapObjectData(seal->needItems) : nullptr;
    if (!key || seal->itemsPlace.size() < 2) return {};
    const Point anchor(seal->itemsPlace[0], seal->itemsPlace[1]);
    // `end` is exclusive: anchor (3, 4) with a 2 by 2 area gives (5, 6).
    return {key->id, anchor, anchor + MapMgr::AreaOf(*key)};
}
