/*
 * Hands out two kinds of island panels and tracks which are in use, so that they can be taken back
 * singly or all together. Taking a panel back can also change the map object it belongs to. Panels
 * must be obtained through the `Get` functions here, because the functions that recycle one panel
 * ignore those they do not find in use.
 */
#include "features/island/ruins/panel_pools.h"

#include <vector>

#include "engine/ui/button.h"
#include "features/island/miracles/miracle_collect_icon_item.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/ruins/building_item.h"
#include "features/island/ruins/collect_ruin_item.h"
#include "map/board/map_mgr.h"

namespace {
constinit ItemsInUse<BuildingItem> buildings;
constinit ItemsInUse<CollectRuinItem> ruins;

// Does nothing if the object is gone or is of another kind. Otherwise the button is switched off
// too, and stays so until `GetBuildingItem` hands the panel out again.
void ShowBuildingAgain(BuildingItem& item) {
    if (!item.mapobject) return;
    IslandPiece& building = IslandPiece::Of(*item.mapobject);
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
    // The buildings are updated first, while the list still holds their panels.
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
    // Copied before recycling, so that the code below does not depend on what the panel holds once
    // it is back in the pool.
    const Ref<MapObject> object = item->mapobject;
    ruins.RecycleOne(item);
    if (MapMgr::isMapInitializeLoading || !object) return;
    IslandPiece& piece = IslandPiece::Of(*object);
    if (piece.IsMiracle()) piece.MiracleCollectItem().Init(*object);
}

void PoolMgr_CollectRuinItem::RecycleAllCollectRuinItem() {
    // Loops over a copy, because each call removes an entry from `ruins` and would disturb a loop
    // over the list itself.
    for (const Ref<CollectRuinItem>& item : std::vector(ruins.All())) {
        if (item) RecycleOneCollectRuinItem(item);
    }
}
