#include "map/board/map_mgr.h"

#include "assets/throw_item_animation_prefab.h"
#include "config/map_rows.h"
#include "core/res_mgr.h"
#include "engine/scene/object.h"
#include "map/objects/map_object.h"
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
Vec3 MapMgr::GetSpatialPostion(const MapObject& mapObject) {
    constexpr std::pair<Point, Vec3> kMiddles[] = {{{1, 1}, {0, 0.75f}},
                                                   {{2, 1}, {0.75f, 1.2f}},
                                                   {{1, 2}, {-1.46f, 0.75f}},
                                                   {{2, 2}, {0, 1.5f}},
                                                   {{3, 3}, {0, 2.14f}}};
    const Vec3 place = mapObject.Object().Position();
    const auto& area = mapObject.BasicData()->area;
    for (const auto& [size, middle] : kMiddles) {
        if (area.size() >= 2 && size == Point(area[0], area[1])) return place + middle;
    }
    return place;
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
