#pragma once

#include "ui/pools/items_in_use.h"

class BuildingItem;
class CollectRuinItem;

/// Panels that offer to construct a building. Recycling a panel also updates the look of its building.
class PoolMgr_BuildingItem {
public:
    static ComponentPool<BuildingItem>& BuildingItemPool();
    static Ref<BuildingItem> GetBuildingItem();
    static void RecycleOneBuildingItem(const Ref<BuildingItem>& item);
    static void RecycleAllBuildingItem();
};

/// Collect buttons of ruins, factories and miracles. Recycling a miracle's button shows the miracle's collect icon
/// again, except while a map is loading.
class PoolMgr_CollectRuinItem {
public:
    static ComponentPool<CollectRuinItem>& CollectRuinItemPool();
    static Ref<CollectRuinItem> GetCollectRuinItem();
    static void RecycleOneCollectRuinItem(const Ref<CollectRuinItem>& item);
    static void RecycleAllCollectRuinItem();
};
