#pragma once

#include <vector>

#include "config/rows/loot_rows.h"
#include "core/basics/point.h"

class MapObject;

/// What objects hold in store, and the report of its release: started, filled and sent.
class IslandStock {
public:
    static void MS_ReleaseStockStart_Server(const MapObject& holder);
    static void MS_ReleaseStockAddObject_Server(const MapObject& placed);
    static void MS_ReleaseStockSetPlantData_Server(const MapObject& holder);  ///< a crop or miracle works on
    static void MS_ReleaseStockUnlockTerrainData_Server(Point curedCell);
    static void MS_ReleaseStockSend_Server();
    static void MS_SendcollectLingShi_Server(const MapObject& stone);

    /// The chip of an islander who has moved in; `StoneForSpareChip` leaves every other id as it is.
    static bool IsSpareChip(int id);
    static int StoneForSpareChip(int id);
    /// The spirit stone that takes the place of a spare islander, or of his chip: the higher his stage, the better.
    static int StoneFor(int id) { return 10900 + id % 100; }
    /// Gives the holders, once for each entry that changed.
    static std::vector<MapObject*> FindAllStoreMapObjectReplaceToLingShi();

    static void RewardOrder(std::vector<Article>& rewards);  ///< the rarest first
};
