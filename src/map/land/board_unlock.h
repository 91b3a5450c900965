#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/base/ref.h"

class MapGrid;
class MapObject;
class MapUnlockSlider;
class Task;
struct ExpansionMapUnlockData;
struct MapUnlockData;

/// A sealed area of the home map.
struct MapUnlcokCache {
    bool isUnlock = false;
    RowPtr<MapUnlockData> data;
    Ref<MapUnlockSlider> slider;  ///< the sign on the area; null until it is shown
};

/// Shows animated effects in the forest that covers sealed areas, on a few cells at a time.
class SealedForest {
public:
    using Cells = std::vector<std::shared_ptr<MapGrid>>;

    /// The next three functions return sealed cells: all, those of ordinary areas, and those of high-end areas. The
    /// last two lists leave out cells that show an effect.
    static Cells& allLockMapGridList();
    static Cells& seallockNormalMapGridList();
    static Cells& seallockAdvanceMapGridList();

    /// Starts this many effects in ordinary and in high-end areas. A count of 0 means a fixed share of the cells.
    static void SealLockMapGridAddEffectInit(int normalCount, int advanceCount);
    /// Removes a random cell from the list and returns it; null if the list is empty.
    static std::shared_ptr<MapGrid> GetSeallockVFXGridIndex(Cells& seallockList);
    static void ClearSealLockMapGridEffect();  ///< call this when the map is cleared
    static void ClearUnlockSeallockRelatedData(Point point, MapGrid& mapGrid);
    static std::size_t CountForestEffects();
};

/// The sealed areas and how they open. High-end areas require a purchase or a total of spent gems, depending on their
/// type. One type also opens at a certain player level, without a purchase.
class BoardUnlock : public SealedForest {
public:
    static constexpr std::string_view SealLock_Tile_For_Purchase = "sealLockTileForPurchase";
    /// not used: the island's bought areas have covers of their own
    static constexpr std::string_view MS_SealLock_Tile_For_Purchase = "ms_sealLockTile_h";

    /// raised with the area's id when an area begins to open, except on the anniversary map and for island areas with a
    /// gem or glory lock
    static constinit Event<void(int)> Event_UnLockHighArea;
    /// raised only on the island when an area has opened, with the id of the next area
    static constinit Event<void(int)> Event_UnLockHighAreaOver;

    /// Call this when a map is cleared. Removes the sealed areas with their signs and stops their animations.
    static void ClearUnlockAreas();

    // --- home map
    /// Sets up the sealed areas. Call this after the map has loaded.
    static void MapUnlockInit();
    static OrderedMap<int, MapUnlcokCache>& mapUnlockCacheDict();
    static std::vector<int>& allLockIndexList();
    static void UnlockTerrain(RowPtr<MapUnlockData> unlockData, bool unlockByLevel);
    static void SendServerUnlockTerrain(const RowPtr<MapUnlockData>& unlockData, bool unlockByLevel);
    static Task PlayAnimation(RowPtr<MapUnlockData> unlockData);
    static void DoClearJobAfterUnlockTerrain(const MapUnlockData& mapUnlockData);
    static void UnlockMapGrid(int x, int y);  ///< fades out the seal, without unlocking the cell

    // --- high-end areas
    static void ShowUnlockHighEndArea(MapUnlockSlider& mapUnlockSlider);
    /// Moves the camera to the area and then opens it. Outside the home map, waits until the player returns.
    static void UnlockHighEndArea(int areaId);
    /// Despite its name, returns true until the area has opened. Always returns false outside the home map.
    static bool IsUnlockHighEndArea(int areaId) { return mapUnlockCacheDict().contains(areaId); }
    static std::vector<int>& pendingUnlockAdvancedAreaId();
    /// Opens the areas in this list that are still sealed. Call this on the home map.
    static void OpenPendingAreas();

    // --- anniversary map
    /// Shows what opens the next area, and where to put it. Call this after the map has loaded.
    static void MarkNextAnniversaryArea();
    /// Marks where the player must put an object to open the next area, by showing the object's outline.
    static constinit MapObject* anniversaryUnlockMapObject;
    static void CreateAnniversaryUnlockMapObject(int x, int y, const ExpansionMapUnlockData& unlockData);
    static void UnlockTerrain(RowPtr<ExpansionMapUnlockData> unlockData);
    static Task PlayAnimation(RowPtr<ExpansionMapUnlockData> unlockData);
};
