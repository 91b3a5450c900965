#include "ui/pools/pool_mgr.h"

#include <map>
#include <optional>

#include "assets/scenery/skeleton_animation_time.h"
#include "core/time/time_form_data.h"
#include "engine/base/parts.h"
#include "engine/motion/skeleton_plan.h"
#include "engine/ui/button.h"
#include "features/island/miracles/miracle_collect_icon_item.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_ruin_item.h"
#include "map/panels/building_item.h"

// --- widgets that update their map object when they are recycled

namespace {
constinit ItemsInUse<BuildingItem> buildings;
constinit ItemsInUse<CollectRuinItem> ruins;

void ShowBuildingAgain(BuildingItem& item) {
    if (!item.mapobject) return;
    MapObject& building = *item.mapobject;
    if (!building.IsBuilding() && !building.IsRuinedFactory() && !building.IsMiracle()) return;
    building.SetMSBuild();
    item.button->SetInteractable(false);
}
}  // namespace

ComponentPool<BuildingItem>& PoolMgr_BuildingItem::BuildingItemPool() {
    return SharedPool<BuildingItem>();
}

Ref<BuildingItem> PoolMgr_BuildingItem::GetBuildingItem() {
    const Ref<BuildingItem> item = buildings.Get();
    item->button->SetInteractable(true);
    return item;
}

void PoolMgr_BuildingItem::RecycleOneBuildingItem(const Ref<BuildingItem>& item) {
    if (!buildings.Contains(item)) return;
    ShowBuildingAgain(*item);
    buildings.RecycleOne(item);
}

void PoolMgr_BuildingItem::RecycleAllBuildingItem() {
    for (const Ref<BuildingItem>& item : buildings.All()) ShowBuildingAgain(*item);
    buildings.RecycleAll();
}

ComponentPool<CollectRuinItem>& PoolMgr_CollectRuinItem::CollectRuinItemPool() {
    return SharedPool<CollectRuinItem>();
}

Ref<CollectRuinItem> PoolMgr_CollectRuinItem::GetCollectRuinItem() {
    return ruins.Get();
}

void PoolMgr_CollectRuinItem::RecycleOneCollectRuinItem(const Ref<CollectRuinItem>& item) {
    if (!ruins.Contains(item)) return;
    const Ref<MapObject> ruin = item->mapobject;
    ruins.RecycleOne(item);
    if (!MapMgr::isMapInitializeLoading && ruin && ruin->IsMiracle()) ruin->MiracleCollectItem().Init(*ruin);
}

void PoolMgr_CollectRuinItem::RecycleAllCollectRuinItem() {
    for (const Ref<CollectRuinItem>& item : std::vector(ruins.All())) {
        if (item) RecycleOneCollectRuinItem(item);
    }
}

// --- records

namespace {
/// Returns the part of a skeleton's name that all skins of a creature have in common: "50101" for "50101_5011". Returns
/// the whole name if it does not begin with a number.
std::string FigureKey(const std::string& name) {
    const std::string start = name.substr(0, name.find('_'));
    return ReadNumber<int>(start) ? start : name;
}
}  // namespace

std::shared_ptr<SkeletonAnimationTime> PoolMgr_SkeletonAnimationTime::GetSkeletonAnimationTime(
    const std::shared_ptr<SkeletonPlan>& plan) {
    if (!plan) {
        Debug::LogError("传入的骨骼数据为空");
        return nullptr;
    }
    static std::map<std::string, std::shared_ptr<SkeletonAnimationTime>> timeDic;
    const std::string key = FigureKey(plan->Name());
    auto& times = timeDic[key];
    if (!times) {
        times = std::make_shared<SkeletonAnimationTime>();
        times->SetData(key, *plan);
    }
    return times;
}

GenericPool<TimeFormData>& PoolMgr_TimeFormData::TimeFormDataPool() {
    static GenericPool<TimeFormData> pool;
    return pool;
}

std::shared_ptr<TimeFormData> PoolMgr_TimeFormData::GetTimeFormData() {
    return TimeFormDataPool().GetInstance();
}

void PoolMgr_TimeFormData::RecycleOneTimeFormData(const std::shared_ptr<TimeFormData>& item) {
    const auto inUse = TimeFormDataPool().GetOutPoolList();
    if (std::ranges::find(inUse, item) == inUse.end()) return;
    const auto kept = item;
    TimeFormDataPool().RecycleInstance(kept);
    kept->Clear();
}

void PoolMgr_TimeFormData::RecycleAllTimeFormData() {
    TimeFormDataPool().RecycleAllInstance();
}
