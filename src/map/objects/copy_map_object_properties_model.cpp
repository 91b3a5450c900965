/*
 * Hands out display copies of board objects from one pool per object id. `GetOneMapobject` takes
 * an instance, resets what an earlier use may have left behind and lists it as in use, and
 * `CopyMapObject` adds the placement of the original. `RecycleOneMapobject` accepts only listed
 * copies, so neither a real board object nor a copy that was already returned can get into a pool.
 */
#include "map/objects/copy_map_object_properties_model.h"

#include <map>

#include "core/resources/res_mgr.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "map/objects/map_object.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

namespace {

std::map<int, ComponentPool<MapObject>>& mapObjectPool() {
    static auto* pools = new std::map<int, ComponentPool<MapObject>>;
    return *pools;
}
/// The copies in use, by id.
std::map<int, std::vector<const MapObject*>>& entityPrefabDic() {
    static auto* copies = new std::map<int, std::vector<const MapObject*>>;
    return *copies;
}

ComponentPool<MapObject>& PoolOf(int id) {
    // A pool is created at the first request for an id, from the template whose name is that id.
    const auto found = mapObjectPool().find(id);
    if (found != mapObjectPool().end()) return found->second;
    return mapObjectPool()
        .try_emplace(id, ResMgr::Load<Template>(TextOf(id)), CommonObjectMgr::PoolParent())
        .first->second;
}

}  // namespace

MapObject& CopyMapObjectPropertiesModel::GetOneMapobject(const MapObject& target) {
    MapObject& copy = *PoolOf(target.Id()).GetInstance();
    copy.SetIsCopyMapObject(true);
    copy.InitializeTableData(target.Id());
    copy.SetTouchable(false);
    copy.SetIsCanBeSelected(false);
    copy.SetStaticPos(target.StaticPos());
    // Hide the shadow, because copies fly. Make the picture opaque again, because the previous use of this copy may
    // have faded it.
    if (SceneObject* shadow = copy.Object().Child("Shadow")) shadow->SetActive(false);
    if (copy.entitySprite) copy.entitySprite->SetAlpha(1);

    // An egg nest is drawn with lists of layers and orders, matched to parts by name, whereas
    // other objects need a single pair.
    if (copy.IsEggNest()) {
        const auto [layerNames, sortingOrders, nameList] = target.GetSortingLayers();
        copy.SetMapObjectSortingLayers(layerNames, sortingOrders, nameList);
    } else {
        const auto [layer, order] = target.GetSortingLayer();
        copy.SetMapObjectSortingLayer(layer, order);
    }
    if (Skeleton* figure = copy.MeshRender()) {
        // Not every skeleton has to contain the idle animation, so it is looked up before it is
        // played.
        if (figure->Plan() && figure->Plan()->FindAnimation(MapObject::ANI_NAME_IDLE))
            figure->Play(0, MapObject::ANI_NAME_IDLE, true);
        // White removes a tint that the previous use may have left on the skeleton.
        figure->SetValue("_Color", Vec4{1, 1, 1, 1});
    }
    // The copy is listed under the target's id, but `RecycleOneMapobject` searches by the copy's
    // own id. The two must stay equal while the copy is in use, or it cannot be returned.
    entityPrefabDic()[target.Id()].push_back(&copy);
    return copy;
}

MapObject& CopyMapObjectPropertiesModel::CopyMapObject(const MapObject& target) {
    MapObject& copy = GetOneMapobject(target);
    // This runs after `GetOneMapobject` because it also copies the drawing order of each part,
    // which refines the general layer set there.
    CopyPropertiesModel::CopyNodePlacement(&target.Object(), &copy.Object());
    return copy;
}

void CopyMapObjectPropertiesModel::RecycleOneMapobject(MapObject& mapObject) {
    const auto pool = mapObjectPool().find(mapObject.Id());
    if (pool == mapObjectPool().end()) return Debug::Log("还未获取 池子就开始回收了");
    const auto copies = entityPrefabDic().find(mapObject.Id());
    if (copies == entityPrefabDic().end()) return Debug::Log("此实体已经 回收或者并不是Copy 出来的实体");
    // Zero erased entries mean that this object is not in use as a copy. A second return of the
    // same copy ends here, or one check earlier if it was the last copy with its id.
    if (std::erase(copies->second, &mapObject) == 0) return Debug::Log("此实体并不是Copy出来的实体 请确定回收实体");
    if (copies->second.empty()) entityPrefabDic().erase(copies);
    pool->second.RecycleInstance(&mapObject);
}

SceneObject* CopyPropertiesModel::CopyNodePlacement(const SceneObject* source, SceneObject* copy) {
    if (!source || !copy) return nullptr;
    copy->SetPosition(source->Position());
    copy->SetAngle(source->Angle());
    copy->SetLocalScale(source->LocalScale());
    CopyLayerData(*source, *copy);
    return copy;
}

void CopyPropertiesModel::CopyLayerData(const SceneObject& source, SceneObject& copy) {
    const auto from = source.GetAllBelow<Drawable>(), to = copy.GetAllBelow<Drawable>();
    // Parts are paired by index up to the end of the shorter list. If one side has an extra part
    // in the middle, the later pairs no longer match by name and keep their own order.
    for (std::size_t i = 0; i < std::min(from.size(), to.size()); ++i) {
        if (from[i]->Object().Name() == to[i]->Object().Name())
            to[i]->SetSorting(from[i]->SortingLayer(), from[i]->SortingOrder());
    }
}
