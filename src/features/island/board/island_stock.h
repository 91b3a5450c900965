#pragma once

#include <vector>

#include "config/rows/loot_rows.h"
#include "core/basics/point.h"

class MapObject;

/// Reports that an object has released its contents onto the board: start the report, add the changes, and send it.
class IslandStock {
public:
    static void MS_ReleaseStockStart_Server(const MapObject& holder);
    static void MS_ReleaseStockAddObject_Server(const MapObject& placed);
    /// Adds the time of the next harvest to the report, for a crop or a miracle.
    static void MS_ReleaseStockSetPlantData_Server(const MapObject& holder);
    static void MS_ReleaseStockUnlockTerrainData_Server(Point curedCell);
    static void MS_ReleaseStockSend_Server();
    static void MS_SendcollectLingShi_Server(const MapObject& stone);

    /// True for a chip whose islander has already moved in. Chips are objects that merge into an islander.
    static bool IsSpareChip(int id);
    /// Returns the spirit stone that replaces a spare chip. Returns other ids unchanged.
    static int StoneForSpareChip(int id);
    /// Returns the id of the spirit stone that replaces a spare chip. Chips of a higher level become better stones.
    static int StoneFor(int id) { return 10900 + id % 100; }
    /// Replaces the spare chips in the stores of all objects on cells by spirit stones. Returns the changed objects; an
    /// object can appear more than once.
    static std::vector<MapObject*> FindAllStoreMapObjectReplaceToLingShi();

    static void RewardOrder(std::vector<Article>& rewards);  ///< sorts by rarity, the rarest first
};
