/*
 * Works out what a shop entry sells, what it costs and whether it can be taken. `RefreshBuildData`
 * must run first for `kByTag` entries, because `GoodsId` and a dynamic `Price` depend on the `id`
 * that it sets.
 */
#include "features/island/ms_shop_data.h"

#include "config/dm_data_id.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_shop_ui_model.h"

void MSShopData::RefreshBuildData() {
    if (data->indexType != kByTag) return;
    const auto tab = static_cast<MountainsShopTag>(data->type);
    RowPtr<MapObjectData> object;
    if (tab == MountainsShopTag::BuildingMaterials)
        object = MSModel::GetCurrentBuildingShopId(data->group, data->index);
    if (tab == MountainsShopTag::Other) object = MSModel::GetCurrentPlayerShopId(data->index);
    // If nothing fits, the old `id` stays; in a new entry that is 0.
    if (object) id = object->id;
}

int MSShopData::GoodsId() const {
    return data->indexType == kByTag ? id : data->index;
}

int MSShopData::Price() const {
    const auto goods = data->dynamicPrice ? TableDataMgr::GetSingleGreenHillData(GoodsId()) : nullptr;
    // A dynamic price without a goods row falls back to the fixed price.
    if (!goods) return data->price;
    return DMDataID{data->currency} == DMDataID::Lingshi ? goods->price : goods->value;
}

bool MSShopData::IsLocked() const {
    return MSGloryModel::GloryLevel() < data->unlockRenown;
}

bool MSShopData::IsSoldOut() const {
    return data->buyCount != 0 && remainderAmount < 1;
}

bool MSShopData::IsFree() const {
    // With a dynamic price, `data->price` does not decide the cost, so a 0 there does not mean
    // free.
    return data->price == 0 && !data->dynamicPrice && remainderAmount >= 1 && !IsLocked();
}
