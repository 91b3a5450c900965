#pragma once

#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/basics/point.h"
#include "map/tilemap/tile_history.h"

class MapGrid;
struct EntityAndMonsterDataTempCache;
struct MapDataCache;
struct MapGridGameData;
struct MapGridPurificationDataCache;
struct MapObjectGameData;

/// Turns a saved map into the board, step by step in the order of these functions. Faulty data is logged and skipped or
/// repaired, so that every load ends with a usable board.
class MapBuilder {
public:
    /// Stores all tiles before any is drawn, so that each piece knows its neighbours and is drawn only once. Create the
    /// board's cells before calling this.
    MapBuilder(const MapDataCache& layout, std::shared_ptr<EntityAndMonsterDataTempCache> savedObjects);

    std::size_t CountRecords() const { return records.size(); }
    /// Names of pictures that the turf, the objects and the signs may need; some of these pictures do not exist.
    std::set<std::string> PicturesToPrepare() const;
    void DrawGround(std::size_t index);
    void DrawSeal(std::size_t index);
    void DrawObject(std::size_t index);
    /// Sets whether the cell is sealed, dead or cured. Call this right after drawing the cell, while its data is still
    /// in the processor's cache. An object on several cells gets its final look when the last of its cells is set.
    void SetState(std::size_t index);
    /// Restores the saved data of the object on this cell, and starts its timers.
    void RestoreObjectOnCell(std::size_t index) const;
    std::vector<std::shared_ptr<MapObjectGameData>> SavedObjects() const;
    /// Creates a floating object from its record. Does nothing if the object stands on cells.
    static void CreateFloatingObject(const MapObjectGameData& saved);
    static void ApplyCureCounts(const MapGridPurificationDataCache& counts);
    /// On the home map, puts objects whose cells were already occupied into trophy balls, so that the player does not
    /// lose them.
    void RepairClashes() const;

private:
    struct Record {
        Point point;
        int terrain, turf, entityId, level, sealLockId;
    };
    void AddRecord(const MapGridGameData& saved);
    void StoreTiles(const Record& record, const TilePtr& turfTile);
    static void FitTurfToNeighbours(const MapGrid& cell);
    /// Returns false if the object was not placed.
    bool PlaceObject(Point point, int id);
    void NoteClash(Point point, int id);

    std::vector<Record> records;
    std::shared_ptr<EntityAndMonsterDataTempCache> savedObjects;
    std::vector<std::pair<Point, int>> clashes;
    bool hasRock;  ///< true if the map draws land and bridges, not only turf
    bool hasShownDialog = false;
};
