#pragma once

#include <vector>

#include "config/rows/loot_rows.h"
#include "core/basics/point.h"

class MapObject;

/// The contents that objects hold in store, and the report of placing them on the board: start the report, add the
/// changes, and send it.
class IslandStock {
public:
    static void MS_ReleaseStockStart_Server(const MapObject& holder);
    static void MS_ReleaseStockAddObject_Server(const MapObject& placed);
    /// Adds the time of the next harvest to the report, for a crop or a miracle.
    static void MS_ReleaseStockSetPlantData_Server(const MapObject& holder);
    static void MS_ReleaseStockUnlockTerrainData_Server(Point curedCell);
    static void MS_ReleaseStockSend_Server();
    static void MS_SendcollectLingShi_Server(const MapObject& stone);

    /// Returns true for a chip whose islander has already moved in. `StoneForSpareChip` returns the spirit stone that
    /// replaces such a chip, and all other ids unchanged.
    static bool IsSpareChip(int id);
    static int StoneForSpareChip(int id);
    /// Returns the spirit stone that replaces a spare chip or islander: the higher its stage, the better the stone.
    static int StoneFor(int id) { return 10900 + id % 100; }
    /// Turns the spare chips in all stores into spirit stones. Returns the holders, once for each changed entry.
    static std::vector<MapObject*> FindAllStoreMapObjectReplaceToLingShi();

    static void RewardOrder(std::vector<Article>& rewards);  ///< sorts by rarity, the rarest first
};
