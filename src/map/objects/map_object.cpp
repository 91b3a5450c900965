#include "map/objects/map_object.h"

#include "config/map_rows.h"
#include "config/row_values.h"
#include "config/table_data_mgr.h"
#include "engine/scene/register.h"
#include "features/island/miracle_collect_icon_item.h"
#include "ui/pool_mgr.h"

static const RegisterClass<MapObject> registration;

constinit bool MapObject::IsCollectingAnniversayCurrency = false;

int MapObject::Id() const {
    return basicData ? basicData->id : 0;
}

void MapObject::RefreshTableData(int id) {
    basicData = TableDataMgr::GetSingleMapObjectData(id);
}

bool MapObject::IsFloatingObject() const {
    return basicData && basicData->detachGrid;
}
bool MapObject::IsMonster() const {
    return IsFloatingObject() && basicData->illustration == static_cast<int>(Handbook::Monster);
}
bool MapObject::SavePosition() const {
    return basicData && (basicData->save & 2) != 0;
}

float MapObject::ClickOutPutCooldownCurrentTime() const {
    return basicData && basicData->canClick ? clickChargeTimeOutTime : 0;
}
float MapObject::CollectChargeTime() const {
    return basicData && basicData->canHarvest ? collectChargeTimeOutTime : 0;
}
float MapObject::DerivativeTimeLeft() const {
    return basicData && basicData->canSpawn ? derivativeChargeTimeOutTime : 0;
}
float MapObject::SurvivalTime() const {
    return basicData && basicData->liveTime.size() == 2 ? survivalTimeOutTime : 0;
}

MiracleCollectIconItem& MapObject::MiracleCollectItem() {
    if (!miracleCollectItem) {
        miracleCollectItem = PoolMgr_MiracleCollectIconItem::GetMiracleCollectIconItem();
        miracleCollectItem->Object().SetParent(entityTransform.Get(), Keep::Local);
    }
    return *miracleCollectItem;
}
