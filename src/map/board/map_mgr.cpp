#include "map/board/map_mgr.h"

#include "assets/throw_item_animation_prefab.h"
#include "core/res_mgr.h"
#include "ui/common_object_mgr.h"
#include "ui/component_pool.h"

constinit Event<void()> MapMgr::Event_MapInitialzeLoadFinish;

void MapMgr::ClearAllMapData() {}
void MapMgr::ClearPurificationList() {}
constinit bool MapMgr::isMapInitializeLoading = true;
constinit bool MapMgr::isMapClearing = false;

Array2D<std::shared_ptr<MapGrid>>& MapMgr::MapGrids() {
    static auto* grids = new Array2D<std::shared_ptr<MapGrid>>;
    return *grids;
}
OrderedMap<int, std::vector<MapObject*>>& MapMgr::entityMapObjectDic() {
    static auto* objects = new OrderedMap<int, std::vector<MapObject*>>;
    return *objects;
}

std::vector<std::shared_ptr<MapGrid>> MapMgr::GetUnLockButDeadMapGrids(Point) {
    return {};
}
Vec3 MapMgr::GetWorldPosByPoint(Point point) {
    return {static_cast<float>(point.x - point.y) * 1.5f, static_cast<float>(point.x + point.y) * 0.75f};
}
Vec3 MapMgr::GetWorldPosByPointCenter(Point point) {
    return GetWorldPosByPoint(point) + Vec3(0, 0.75f);
}
MapObject* MapMgr::GetEnemyInstance() {
    return nullptr;
}

void MapMgr::UnlockHighEndArea(int) {}

ComponentPool<ThrowItemAnimationPrefab>& MapMgr::throwItemAnimationPrefab() {
    static ComponentPool<ThrowItemAnimationPrefab> pool(ResMgr::Load<Template>("ThrowPrefab"),
                                                        CommonObjectMgr::PoolParent());
    return pool;
}
constinit bool MapMgr::isLoginLoading = false;
void MapMgr::RemoveMapObjectEntity(MapObject&) {}
