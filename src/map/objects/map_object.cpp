#include "map/objects/map_object.h"

#include "config/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/scene/register.h"

static const RegisterClass<MapObject> registration;

constinit bool MapObject::IsCollectingAnniversayCurrency = false;

int MapObject::Id() const {
    return basicData ? basicData->id : 0;
}

void MapObject::RefreshTableData(int id) {
    basicData = TableDataMgr::GetSingleMapObjectData(id);
}
