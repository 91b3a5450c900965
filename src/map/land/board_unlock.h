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
    Ref<MapUnlockSlider> slider;  ///< none until the area is on offer
};

/// The life that stirs on a few sealed cells at a time.
class SealedForest {
public:
    using Cells = std::vector<std::shared_ptr<MapGrid>>;

    /// The load fills these. A cell is missing from the last two while it shows an effect.
    static Cells& allLockMapGridList();
    static Cells& seallockNormalMapGridList();
    static Cells& seallockAdvanceMapGridList();

    /// A count of 0 stands for as many as fit the number of cells, one below 0 for none.
    static void SealLockMapGridAddEffectInit(int normalCount, int advanceCount);
    /// Takes any cell out of the list; null when it is empty.
    static std::shared_ptr<MapGrid> GetSeallockVFXGridIndex(Cells& seallockList);
    static void ClearSealLockMapGridEffect();  ///< when the map goes
    static void ClearUnlockSeallockRelatedData(Point point, MapGrid& mapGrid);
    static std::size_t CountForestEffects();
};

/// Sealed areas and how they open. High-end areas are those that are bought or earned.
class BoardUnlock : public SealedForest {
public:
    static constexpr std::string_view SealLock_Tile_For_Purchase = "sealLockTileForPurchase",
                                      MS_SealLock_Tile_For_Purchase = "ms_sealLockTile_h";

    static constinit Event<void(int)> Event_UnLockHighArea;      ///< any area begins to open
    static constinit Event<void(int)> Event_UnLockHighAreaOver;  ///< on the island, with the id that follows

    /// After a map has loaded, whichever it is.
    static void MapUnlockInit();
    /// When a map goes: stops the areas that are opening, takes back their widgets and the anniversary's marker, and
    /// forgets the sealed areas, the island's too.
    static void ClearUnlockAreas();

    // --- home map
    static OrderedMap<int, MapUnlcokCache>& mapUnlockCacheDict();
    static std::vector<int>& allLockIndexList();
    static void UnlockTerrain(RowPtr<MapUnlockData> unlockData, bool unlockByLevel);
    static void SendServerUnlockTerrain(const RowPtr<MapUnlockData>& unlockData, bool unlockByLevel);
    static Task PlayAnimation(RowPtr<MapUnlockData> unlockData);
    static void DoClearJobAfterUnlockTerrain(const MapUnlockData& mapUnlockData);
    static void UnlockMapGrid(int x, int y);  ///< its seal fades

    // --- high-end areas
    static void ShowUnlockHighEndArea(MapUnlockSlider& mapUnlockSlider);
    /// Away from the home map it opens when the player comes back.
    static void UnlockHighEndArea(int areaId);
    /// True while the area is still sealed.
    static bool IsUnlockHighEndArea(int areaId) { return mapUnlockCacheDict().contains(areaId); }
    static std::vector<int>& pendingUnlockAdvancedAreaId();

    // --- anniversary map
    /// The outline of what must be put down to open the next area; it covers no cell.
    static constinit MapObject* anniversaryUnlockMapObject;
    static void CreateAnniversaryUnlockMapObject(int x, int y, const ExpansionMapUnlockData& unlockData);
    static void UnlockTerrain(RowPtr<ExpansionMapUnlockData> unlockData);
    static Task PlayAnimation(RowPtr<ExpansionMapUnlockData> unlockData);
};
